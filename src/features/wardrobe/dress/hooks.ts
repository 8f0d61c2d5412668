import type { Node } from '#engine/Node';
import type { Body } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import type { DressType, DressViewType } from './DressUtil';

/** What a contest asks for, as ids joined by commas. */
export interface Wishes {
  readonly suggestStyleRefIds: string;
  readonly suggestLabelRefIds: string;
  readonly suggestClothingRefIds: string;
}

/** Somebody to whom she can show her outfit. */
export interface Friend {
  readonly playerId: number;
  readonly nickname: string;
  readonly power: number;
  readonly guildName: string;
  readonly friendValue: number;
  readonly personality: readonly Body<CmdPlayerPersonality>[];
  readonly vipLevel: number;
  readonly identityId: number;
}

/** What the dressing room asks of features that hold contests or give clothes; they fill it in when they are plugged in. */
export const dressHooks = {
  /** Her entry in the fashion competition: most contests begin with it. */
  competitionEntry: (): readonly number[] => [],
  /** Hangs up what a round of the competition, or a night parade, is about; `extra` is the round or the title. */
  showBanner(_place: Node, _type: DressType, _stage: number, _extra: unknown): void {},
  /** What the new star's line-up looks for at present. */
  newStarWishes: (): Wishes | null => null,
  /** The story plays itself, and is at a contest: it chooses her clothes, too. */
  playsContestItself: (): boolean => false,
  /** The piece came with others, from a draw of ten. */
  isFromTen: (_type: DressViewType): boolean => false,
  /** The best friends first. */
  friends: (): readonly Friend[] => [],
};
