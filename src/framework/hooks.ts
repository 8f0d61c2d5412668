import type { TextLike } from '#engine/text/markup';
import type { GuideEntry } from './enums/guide';
import type { GetAwayRow } from './jump/GetWayMgr';

/** What the framework asks of the rooms above it; the start-up fills it in. */
export const gameHooks = {
  /** Shows a short tip: a text, or a result code of the server. */
  showTips(_tip: TextLike): void {},
  /** A view is about to open, perhaps only once its code is there. */
  viewAsked(_name: string): void {},
  /** A view shows a control that the guide may point at. */
  guideNodeShown(_id: number, _entry: GuideEntry): void {},
  /** The view of these controls closes. */
  guideNodesGone(_ids: readonly number[]): void {},
  /** She can tap only what the guide points at. */
  isGuided: (): boolean => false,
  /** Drops caches that nobody uses and asks the host to collect garbage. */
  collectGarbage(): void {},
  /** The picture behind the wearer of these clothes, or nothing. */
  clothingBackground: (_clothes: readonly number[]): string => '',

  /** The design row of an obtain way. */
  getAwayRow: (_id: number): GetAwayRow | null => null,
  /** Why a function can't be used yet; nothing when it can. */
  functionClosed: (_fnId: number): string => '',
  /** Nothing may be sold at present: the edition is under review. */
  hideRecharge: (): boolean => false,

  /** Words that players may not write. */
  blockedWords: (): readonly string[] => [],
  /** Who plays; 0 before the login. */
  playerId: (): number => 0,
  /** The account, as the mini-game host knows it. */
  openId: (): string => '',

  /** Covers the screen while an answer is awaited. Counted. */
  showBusy(_on: boolean): void {},
  isBusy: (): boolean => false,
  /** A lost connection may be taken up again: a session is held, and nobody kicked the player. */
  canReconnect: (): boolean => false,
  /** Asks the server for the player's place back. */
  reconnectPlayer: (): Promise<unknown> => Promise.resolve(),
  /** The place is lost: forgets the session and leads back to the login. The server may have said why. */
  clearSession(_reason?: string): void {},
};
