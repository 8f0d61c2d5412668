import { critical, duelFront, duelGround, duelRow, skillBanner, versus } from '../duel';
import type { Rule } from './request';

/** Pictures of battles between partners. */
export const duelRules: readonly Rule[] = [
  [/^ui\/fight\/ground$/, duelGround],
  [/^ui\/fight\/front$/, duelFront],
  [/^ui\/fight\/row$/, duelRow],
  [/^ui\/fight\/banner$/, skillBanner],
  [/^ui\/fight\/vs$/, versus],
  [/^ui\/fight\/critical$/, critical],
];
