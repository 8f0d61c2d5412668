import { RankProxy } from '#features/contests/rank/RankProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ContestExtra } from './ContestRules';
import { DyRankActivityProxy } from './DyRankActivityProxy';
import type { DyRankActivityVO } from './DyRankActivityVO';

export interface ContestRankReward {
  /** Rank of the player or of the player's guild, which determines the reward; 0 if unranked. */
  readonly place: number;
  readonly state: 'open' | 'ready' | 'done';
}

export const hasContestEnded = ({ info }: DyRankActivityVO): boolean => info.endTime <= TimerUtils.serverTime;

const ownIn = ({ rankType }: DyRankActivityVO) => RankProxy.re.myRankVO(rankType ?? 0);

/** Data that the server sent with the player's rank in a contest, such as reward states. Empty until loaded. */
export const ownContestExtra = (record: DyRankActivityVO): ContestExtra => ownIn(record)?.getExtraInfo() ?? {};

/** Rank of the player or, in guild contests, of the player's guild, and whether its reward can be claimed. */
export function ownRankReward(record: DyRankActivityVO): ContestRankReward {
  const { dyAlreadyReceived, dyCanReceivedReward } = ownContestExtra(record);
  const isReady = dyCanReceivedReward === true && hasContestEnded(record);
  return {
    place: Math.max(0, ownIn(record)?.getRank() ?? 0),
    state: dyAlreadyReceived ? 'done' : isReady ? 'ready' : 'open',
  };
}

/** The player's rank within the guild, and whether its reward can be claimed. */
export function memberReward(record: DyRankActivityVO): ContestRankReward {
  const place = Math.max(0, DyRankActivityProxy.re.getInfo(record.activityId)?.curRank ?? 0);
  if (!hasContestEnded(record)) return { place, state: 'open' };
  const isReady = ownContestExtra(record).dyGuildMemberReward === true;
  return { place, state: isReady ? 'ready' : place > 0 ? 'done' : 'open' };
}

/** Score that counts for stage rewards. In guild contests, it's the player's own, not the guild's. */
export function stageScore(record: DyRankActivityVO): number {
  if (!record.isGuild) return ownIn(record)?.getValue() ?? 0;
  return longToNumber(DyRankActivityProxy.re.getInfo(record.activityId)?.score);
}
