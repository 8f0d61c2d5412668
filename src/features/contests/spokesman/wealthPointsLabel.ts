import { Language } from '#framework/Language';
import { SpokesmanRankRefMgr } from './SpokesmanRefs';

/**
 * Label such as "财富积分+100" (wealth points) for the ranks `from` to `to` of a contest. Empty if these ranks give no
 * wealth points.
 */
export function wealthPointsLabel(contest: number, from: number, to: number): string {
  const row = SpokesmanRankRefMgr.it.getRefByNewType(contest, from, to);
  return row ? `${Language.p250}+${row.sc}` : '';
}
