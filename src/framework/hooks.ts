import type { TextLike } from '#engine/text/markup';
import type { GuideTarget } from './enums/guide';
import type { GetAwayRow } from './jump/GetWayMgr';

/** Functions of the game that the framework calls but can't import. The game replaces these defaults at start-up. */
export const gameHooks = {
  /** Shows a short message. A number is a result code of the server, for which the matching text is shown. */
  showTips(_tip: TextLike): void {},
  /** Called when a view is requested. Its code may still have to load. */
  viewAsked(_name: string): void {},
  /** Called when a view shows a control that the tutorial guide can point at. */
  guideNodeShown(_id: number, _entry: GuideTarget): void {},
  /** Called when the view that contains these controls closes, so that the tutorial guide no longer points at them. */
  guideNodesGone(_ids: readonly number[]): void {},
  /** Whether the tutorial guide currently blocks taps on all controls except the one that it points at. */
  isGuided: (): boolean => false,
  /** Frees unused caches and asks the host to collect garbage. */
  collectGarbage(): void {},
  /** Path of the background picture that belongs to an outfit, or an empty string if the outfit has none. */
  clothingBackground: (_clothes: readonly number[]): string => '',

  /** Row of the design tables that describes a navigation target, or null. */
  getAwayRow: (_id: number): GetAwayRow | null => null,
  /** Reason why a game feature is locked, or an empty string if the feature is unlocked. */
  functionClosed: (_fnId: number): string => '',
  /** Whether purchases are hidden, because this edition of the game is being reviewed for publication. */
  hideRecharge: (): boolean => false,

  /** Words that players must not write. */
  blockedWords: (): readonly string[] => [],
  /** Id of the logged-in player, or 0 before the login. */
  playerId: (): number => 0,
  /** Account id at the mini-game host. */
  openId: (): string => '',

  /**
   * Shows or hides the overlay that blocks input during requests. The overlay closes when there have been as many calls
   * with `false` as with `true`.
   */
  showBusy(_on: boolean): void {},
  isBusy: (): boolean => false,
  /**
   * Whether the client may reconnect after a lost connection: the player is logged in and was not kicked by the server.
   */
  canReconnect: (): boolean => false,
  /** Asks the server to resume the player's session after a reconnect. */
  reconnectPlayer: (): Promise<unknown> => Promise.resolve(),
  /** Ends the session and returns to the login. `reason` is the server's text, if it sent one. */
  clearSession(_reason?: string): void {},
};
