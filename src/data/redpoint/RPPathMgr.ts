import { FunctionOpenRefMgr } from '../ref/tables/CommonRefs';

const join = (...parts: readonly (string | number)[]): string => parts.join('.');
const fnId = (id: number | string): string => `RP_${id}`;

/** Builds badge paths such as "RP_100.RP_305.gift": ids of game features, then names of tabs, buttons or items. */
export const RPPathMgr = {
  /** Last step of a badge's path if the badge has no name of its own. */
  None: 'RP_NONE',
  /** Alternative to `None`, so that a game feature can have two badges without a name. */
  Other: 'RP1_1',
  ComBtn: 'RP1_2',

  fnId,
  fnId2: (a: number | string, b: number | string): string => join(fnId(a), fnId(b)),
  p2: join,
  p3: join,
  p4: join,
  p5: join,
  p6: join,
  p7: join,

  /**
   * Badge path of a game feature, starting with its parent features. If the parents form a circle, each is listed only
   * once.
   */
  prePath(id: number): string {
    const ids = [id];
    for (let parent = parentOf(id); parent > 0 && !ids.includes(parent); parent = parentOf(parent)) ids.unshift(parent);
    return join(...ids.map(fnId));
  },
};

const parentOf = (id: number): number => FunctionOpenRefMgr.it.getParFnId(id);
