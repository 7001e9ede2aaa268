/** What the request layer asks of the app. Start-up puts the real reactions in; the layer itself knows no screen. */
export const reactions = {
  /** The session is over. */
  signOut: () => {},
  showFailure: (message: string) => console.error(message),
  /** The service cannot be reached; the app shows why instead of the current screen. */
  showOutage: () => {},
  /** False until the first screen stands: there is nothing to lead away from yet. */
  hasScreen: () => true,
  report: (failure: unknown) => console.error(failure),
}
