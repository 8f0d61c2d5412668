import { FunctionOpenRefMgr } from '../ref/tables/CommonRefs';

const join = (...parts: readonly (string | number)[]): string => parts.join('.');
const fnId = (id: number | string): string => `RP_${id}`;

/** Badge paths: steps joined by ".", of which the first are functions. */
export const RPPathMgr = {
  /** A last step for a second control under the same path. */
  None: 'RP_NONE',
  /** Asks for one visit. */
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

  /** A function's path through the functions that it is part of. */
  prePath(id: number): string {
    const ids = [id];
    for (let parent = parentOf(id); parent > 0 && !ids.includes(parent); parent = parentOf(parent)) ids.unshift(parent);
    return join(...ids.map(fnId));
  },
};

const parentOf = (id: number): number => FunctionOpenRefMgr.it.getParFnId(id);
