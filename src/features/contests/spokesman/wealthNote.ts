import { Language } from '#framework/Language';
import { SpokesmanRankRefMgr } from './SpokesmanRefs';

/** What the places from one to another bring in wealth points, beside their reward; nothing in most contests. */
export function wealthNote(contest: number, from: number, to: number): string {
  const row = SpokesmanRankRefMgr.it.getRefByNewType(contest, from, to);
  return row ? `${Language.p250}+${row.sc}` : '';
}
