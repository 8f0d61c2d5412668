import type { Node } from '#engine/Node';
import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import type { DressType, DressViewType } from './DressUtil';

/** Styles, occasions and clothes that a contest asks for. Each is a list of ids joined by commas. */
export interface ContestWishes {
  readonly suggestStyleRefIds: string;
  readonly suggestLabelRefIds: string;
  readonly suggestClothingRefIds: string;
}

/** Friend who can receive the player's outfit. */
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

/** Functions that other features set when they are plugged in, so that the dressing room needn't import them. */
export const dressHooks = {
  /** The player's entry in the fashion competition. Most contests start with this outfit. */
  competitionEntry: (): readonly number[] => [],
  /** Shows the theme of a fashion competition or a guild patrol. `_extra` is the round or the id of the title. */
  showBanner(_place: Node, _type: DressType, _stage: number, _extra: unknown): void {},
  /** Requirements of the player's line-up in the weekly new star contest, or null without any. */
  newStarWishes: (): ContestWishes | null => null,
  /** Whether the story's auto-play is running a contest. The contest's views then close automatically. */
  playsContestItself: (): boolean => false,
  /** Whether the piece comes from a draw of ten. */
  isFromTen: (_type: DressViewType): boolean => false,
  /** Friends who are online first, then the closest ones. */
  friends: (): readonly Friend[] => [],
};
