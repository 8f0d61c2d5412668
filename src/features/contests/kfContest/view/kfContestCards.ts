/*
 * Builds the entry cards for contests from every proxy that `kfContestProxies` returns. Each
 * contest stays paired with its proxy through the sorting, because `cardOf` needs that proxy for
 * the badge and for the view to open.
 */
import type { ContestCard } from '#features/contests/rankContest/ContestCard';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import type { KfContest } from '../contest';
import type { KfContestProxy } from '../KfContestProxy';
import { hasKfContests, kfContestProxies } from '../kfContestProxies';
import { contestRankRow } from './leaders';

/** Creates a card for each running cross-server contest, in the order that operators have set. */
export function kfContestCards(): ContestCard[] {
  if (!hasKfContests()) return [];
  // Contests without a face sort as 0. The sort is stable, so equal values keep the order of the
  // proxies and their records.
  return kfContestProxies()
    .flatMap((contests) => contests.records.all.map((contest) => ({ contest, contests })))
    .sort(({ contest: a }, { contest: b }) => (a.faces[0]?.sort ?? 0) - (b.faces[0]?.sort ?? 0))
    .map(({ contest, contests }) => cardOf(contest, contests));
}

function cardOf({ activity, boards, faces, isKnown, top }: KfContest, contests: KfContestProxy): ContestCard {
  const { name = '', resources = '', title = '' } = faces[0] ?? {};
  const { of, place, score } = boards[1];
  // The server sends rank -1, not 0, for an unranked player. Unranked guilds have rank 0.
  const placed = place > 0 || (place === 0 && of === 'people') ? `${place}` : Language.p174;
  // `own` is left out entirely until the player's standing is known, so the card doesn't present
  // default values as a result. `leader` is undefined while nobody is ranked.
  return {
    activity,
    name,
    title,
    picture: resources,
    leader: top ? contestRankRow(top) : undefined,
    ...(isKnown && { own: { place: placed, score: MathUtil.activityBrief(score) } }),
    badge: contests.getRPPathListItem(activity.activityId),
    open: (card) => pushView(card, contests.views.detail, [activity.activityId]),
  };
}
