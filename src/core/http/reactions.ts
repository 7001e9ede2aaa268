/** Whoever has asked something may have turned to something else when the answer comes. */
export interface Asker {
  /** Waits while somebody only looks at a notification. */
  isBack: () => Promise<void>
  /** Hears what has become of a change, and by which failure it was not made. */
  onChange: (failure?: unknown) => void
  /** False when the answer was given up: it goes no further, so that it can't act on what was begun since. */
  isWaiting: () => boolean
  /** Hears that an answer went no further. */
  drop: () => void
}

/** What the request layer asks of the app. Start-up puts the real reactions in; the layer itself knows no screen. */
export const reactions = {
  /** The session is over. */
  signOut: () => {},
  /** Of a change that was not made, or of something that could not be loaded, and when it was asked for. */
  showFailure: (message => console.error(message)) as (message: string, ofChange: boolean, askedAt: number) => void,
  /** The service cannot be reached; the app shows why instead of the current screen. */
  showOutage: () => {},
  /** False until the first screen stands: there is nothing to lead away from yet. */
  hasScreen: () => true,
  report: (failure: unknown) => console.error(failure),
  /** Who asks just now, or sends a change. */
  asker: (() => ({ isBack: async () => {}, onChange: () => {}, isWaiting: () => true, drop: () => {} })) as (
    isChange: boolean,
  ) => Asker,
}
