import type { Node } from '#engine/Node';
import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import type { DressType, DressViewType } from './DressUtil';

/** Styles, occasions and clothes that a contest asks for, as lists of ids joined by commas. */
export interface ContestWishes {
  readonly suggestStyleRefIds: string;
  readonly suggestLabelRefIds: string;
  readonly suggestClothingRefIds: string;
}

/** Friend with whom the player can share an outfit. */
export interface Friend {
  readonly playerId: number;
  readonly nickname: string;
  readonly power: number;
  readonly guildName: string;
  readonly friendValue: number;
  readonly personality: readonly MessageBody<CmdPlayerPersonality>[];
  readonly vipLevel: number;
  readonly identityId: number;
}

/** Functions that other features set at startup, so that the dressing room needn't import those features. */
export const dressHooks = {
  /** Returns the outfit with which the player entered the fashion competition. Most contests start with this outfit. */
  competitionEntry: (): readonly number[] => [],
  /**
   * Shows a banner with the theme of a fashion competition or a guild patrol. `_extra` is the id of the competition's
   * round or of the patrol's theme.
   */
  showBanner(_place: Node, _type: DressType, _stage: number, _extra: unknown): void {},
  /** Styles, occasions and clothes that this week's auditions in the theatre ask for. Null until they are loaded. */
  newStarWishes: (): ContestWishes | null => null,
  /** Whether the story's auto-play handles the current contest. The views of the contest then close automatically. */
  playsContestItself: (): boolean => false,
  /** Whether the last draw in a clothes lottery was a draw of ten prizes. */
  isFromTen: (_type: DressViewType): boolean => false,
  /** Friends that can receive the player's outfit, sorted: online friends, then offline friends. */
  friends: (): readonly Friend[] => [],
};
