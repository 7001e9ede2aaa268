/** The settings of a build; `.env` tells what each is for. */
interface ImportMetaEnv {
  readonly BACKSTAGE_PATH: string
  readonly MAP_PATH: string
  readonly BUILD_MODE: string
  readonly PICTURE_STORE: string
  readonly MINI_PROGRAM_ID: string
  readonly MINI_PROGRAM_WEB_PAGE: string
  readonly NOT_404: string
  readonly MAP_KEY: string
  readonly MAP_API: string
  /** The RSA key that passwords are encrypted with: DER SubjectPublicKeyInfo in base64. */
  readonly PUBKEY: string
  readonly ERROR_HOST: string
  readonly ERROR_KEY: string
  readonly MAKER_CORP_ID: string
  readonly MAKER_CHAT_URL: string
  readonly MAKER_PHONE: string
  readonly MAKER_COMPANY: string
  readonly DOWNLOAD_PAGE: string
  readonly ANDROID_PACKAGE: string
  readonly PASSWORD_HINT: string
}

/** Loads the page anew once there is a network; it stands in `index.html`. */
declare const startAgain: () => void

declare module 'virtual:icons' {
  const symbols: string
  export default symbols
}

declare module 'virtual:field-names' {
  /** Separated by spaces. */
  export const numbers: string
  export const lists: string
}
