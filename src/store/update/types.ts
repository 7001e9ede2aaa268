export interface UpdateQuery {
  versionId: string
  use: 'ORG'
  /** "ANDROID" or "IOS". */
  platform: string
}

/** A newer version of the app. */
export interface UpdateInfo {
  versionNum: string
  /** HTML. */
  description: string
  /** It cannot be declined. */
  isForce?: boolean
  /** A full address, or the path of a file stored by the service. */
  downUrl: string
}

export interface ReleaseNote {
  id: string
  versionNum: string
  allowDatetime: number
  /** HTML. */
  description: string
}
