/** Request that loads a feature's data after a login. */
export interface LoginRequest {
  /**
   * Name for the log: the number of the request's command code. A table of readable names would make the first download
   * larger.
   */
  readonly name: string;
  /** Whether the game can't open without the response to this request. */
  readonly essential?: boolean;
  /** Sends the request only if this returns true. */
  readonly when?: () => boolean;
  /** Id of the game feature that needs the response. Unlocking that feature repeats the request. */
  readonly fnId?: number;
  readonly send: () => Promise<unknown>;
}

/** Functions that the login calls. Other parts of the game replace these defaults before the socket connects. */
export const platformHooks = {
  /** Resolves when all features are registered and can receive messages from the server. */
  featuresReady: (): Promise<void> => Promise.resolve(),
  loginRequests: (): readonly LoginRequest[] => [],
  /** Called when the platform has logged the account in and all features are registered. */
  accountKnown(): void {},
  /** Returns data about the friend who invited a new player, as JSON text. Waits for the platform's reply. */
  inviter: async (): Promise<string> => '',
  /** Called after the login to the game server. Sends requests whose responses the game doesn't have to wait for. */
  roleEntered(): void {},
  /** Resolves when the large pictures of the first view are loaded. */
  loadFirstView: async (): Promise<void> => {},
  /** Opens the main city, or the intro video for new players. Resolves when the view is open. */
  openFirstView: (): Promise<unknown> => Promise.resolve(),
};
