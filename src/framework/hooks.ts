import type { TextLike } from '#engine/text/markup';
import type { GuideTarget } from './enums/guide';
import type { GetAwayRow } from './jump/GetWayMgr';

/** Functions that the framework needs from higher layers, which replace these defaults at start-up. */
export const gameHooks = {
  /** Shows a short message: a text, or the text for a result code of the server. */
  showTips(_tip: TextLike): void {},
  /** Called when a view is requested. Its code may still have to load. */
  viewAsked(_name: string): void {},
  /** Called when a view shows a control that the guide can point at. */
  guideNodeShown(_id: number, _entry: GuideTarget): void {},
  /** Called when the view that contains these controls closes. */
  guideNodesGone(_ids: readonly number[]): void {},
  /** Whether the guide blocks taps on everything but the control that it points at. */
  isGuided: (): boolean => false,
  /** Frees unused caches and asks the host to collect garbage. */
  collectGarbage(): void {},
  /** Background picture that belongs to these clothes, or an empty string. */
  clothingBackground: (_clothes: readonly number[]): string => '',

  /** Design row of a navigation target. */
  getAwayRow: (_id: number): GetAwayRow | null => null,
  /** Reason why a function is locked, or an empty string if it is open. */
  functionClosed: (_fnId: number): string => '',
  /** Whether purchases are hidden because the edition is under review. */
  hideRecharge: (): boolean => false,

  /** Words that players must not write. */
  blockedWords: (): readonly string[] => [],
  /** Id of the logged-in player, or 0 before the login. */
  playerId: (): number => 0,
  /** Account id at the mini-game host. */
  openId: (): string => '',

  /** Shows or hides the busy overlay. Calls are counted: it closes when each `true` was followed by a `false`. */
  showBusy(_on: boolean): void {},
  isBusy: (): boolean => false,
  /** Whether a lost connection may be restored: there is a session, and the player was not kicked. */
  canReconnect: (): boolean => false,
  /** Asks the server to resume the player's session after a reconnect. */
  reconnectPlayer: (): Promise<unknown> => Promise.resolve(),
  /** Ends the session and returns to the login. `reason` is the server's text, if it sent one. */
  clearSession(_reason?: string): void {},
};
