import { RankProxy } from '#features/contests/rank/RankProxy';
import { formatContestScore, rankEntryOf } from '#features/contests/rank/view/ranked';
import { pushView } from '#kit/view/tap';
import { getRPPathListItem } from '../badges';
import type { ContestCard } from '../ContestCard';
import { DyRankActivityProxy } from '../DyRankActivityProxy';

/** Cards for the contests of the player's own server. */
export const localContestCards = (): ContestCard[] =>
  DyRankActivityProxy.re.getActivitySorted().map((record) => {
    const { activityId, activityRef, info, rankType = 0 } = record;
    const [leader] = RankProxy.re.rankList(rankType);
    const own = RankProxy.re.myRankVO(rankType);
    return {
      activity: info,
      name: activityRef.name,
      picture: activityRef.resources,
      title: activityRef.title,
      leader: leader && rankEntryOf(leader),
      own: own ? { place: own.getRankDesc(), score: formatContestScore(rankType, own.getValue()) } : undefined,
      badge: getRPPathListItem(activityId),
      open: (card) => pushView(card, 'DyRankActivityDetailDialog', [record]),
    };
  });
