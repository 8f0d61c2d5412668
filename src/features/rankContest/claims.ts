import { TimerUtils } from '#framework/util/TimerUtils';
import { RankProxy } from '../rank/RankProxy';
import { DyRankActivityProxy } from './DyRankActivityProxy';
import type { DyRankActivityVO } from './DyRankActivityVO';

export interface PlaceReward {
  /** 0 for none. */
  readonly place: number;
  readonly state: 'open' | 'ready' | 'done';
}

const hasEnded = ({ info }: DyRankActivityVO): boolean => info.endTime <= TimerUtils.serverTime;

/** What her place, or that of her guild, wins. */
export function ownReward(record: DyRankActivityVO): PlaceReward {
  const own = RankProxy.re.myRankVO(record.rankType ?? 0);
  const { dyAlreadyReceived, dyCanReceivedReward } = own?.getExtraInfo() ?? {};
  const isReady = dyCanReceivedReward === true && hasEnded(record);
  return { place: Math.max(0, own?.getRank() ?? 0), state: dyAlreadyReceived ? 'done' : isReady ? 'ready' : 'open' };
}

/** What her place among the members of her guild wins. */
export function memberReward(record: DyRankActivityVO): PlaceReward {
  const own = RankProxy.re.myRankVO(record.rankType ?? 0);
  const place = Math.max(0, DyRankActivityProxy.re.getInfo(record.activityId)?.curRank ?? 0);
  if (!hasEnded(record)) return { place, state: 'open' };
  const isReady = own?.getExtraInfo().dyGuildMemberReward === true;
  return { place, state: isReady ? 'ready' : place > 0 ? 'done' : 'open' };
}
