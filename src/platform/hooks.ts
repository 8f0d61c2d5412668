/** Request that loads a feature's data after a login. */
export interface LoginRequest {
  /** Command code as a number, for the log. The list of code names would make the first download larger. */
  readonly name: string;
  /** The game can't open without this data. */
  readonly essential?: boolean;
  /** Sends the request only if this returns true. */
  readonly when?: () => boolean;
  /** Id of the function that the data belongs to. The request is repeated when that function unlocks. */
  readonly fnId?: number;
  readonly send: () => Promise<unknown>;
}

/** Functions of the features that the login needs. They are filled in before the socket connects. */
export const platformHooks = {
  /** Resolves when all features are registered and can receive messages from the server. */
  featuresReady: (): Promise<void> => Promise.resolve(),
  loginRequests: (): readonly LoginRequest[] => [],
  /** Called when the platform has logged the account in and all features are registered. */
  accountKnown(): void {},
  /** Returns who invited a new player, as JSON text. Waits until the platform has answered. */
  inviter: async (): Promise<string> => '',
  /** Called after the role has logged in. Starts requests that the game doesn't have to wait for. */
  roleEntered(): void {},
  /** Resolves when the large pictures of the first view are loaded. */
  loadFirstView: async (): Promise<void> => {},
  /** Opens the main city, or the intro video for new players. Resolves when the view is open. */
  openFirstView: (): Promise<unknown> => Promise.resolve(),
};
