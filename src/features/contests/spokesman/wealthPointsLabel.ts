import { Language } from '#framework/Language';
import { SpokesmanRankRefMgr } from './SpokesmanRefs';

/** Label of the wealth points for ranks `from` to `to` of a contest, such as "财富积分+100". Empty if none. */
export function wealthPointsLabel(contest: number, from: number, to: number): string {
  const row = SpokesmanRankRefMgr.it.getRefByNewType(contest, from, to);
  return row ? `${Language.p250}+${row.sc}` : '';
}
