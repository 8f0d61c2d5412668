/** One of the many requests that fill the features' data after a login. */
export interface LoginRequest {
  /** Its command code, as the log tells it: a newcomer would wait for the names of all codes. */
  readonly name: string;
  /** Without this data there is no game to open. */
  readonly essential?: boolean;
  /** Sent only when this holds. */
  readonly when?: () => boolean;
  /** What this function has is known only once it is open, so that it is asked for again then. */
  readonly fnId?: number;
  readonly send: () => Promise<unknown>;
}

/** What the login road asks of the features; they fill it in before the socket connects. */
export const platformHooks = {
  /** Ends when every feature is there to hear the server. */
  featuresReady: (): Promise<void> => Promise.resolve(),
  loginRequests: (): readonly LoginRequest[] => [],
  /** The platform has told whose account it is. The features are there. */
  accountKnown(): void {},
  /** Who invited the player that makes a role, as JSON text; ends once that is known. */
  inviter: async (): Promise<string> => '',
  /** The role is in: things that may be asked for meanwhile. */
  roleEntered(): void {},
  /** Ends when the large pictures of the first view are there. */
  loadFirstView: async (): Promise<void> => {},
  /** Opens the main city or the film; ends once it stands there. */
  openFirstView: (): Promise<unknown> => Promise.resolve(),
};
