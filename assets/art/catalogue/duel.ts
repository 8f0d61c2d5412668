import { criticalHitLabel, duelGround, duelPlayerHalf, duelRowShade, skillBanner, versusLabel } from '../duel';
import type { PictureRule } from './request';

/** Pictures of battles between partners. */
export const duelRules: readonly PictureRule[] = [
  [/^ui\/fight\/ground$/, duelGround],
  [/^ui\/fight\/front$/, duelPlayerHalf],
  [/^ui\/fight\/row$/, duelRowShade],
  [/^ui\/fight\/banner$/, skillBanner],
  [/^ui\/fight\/vs$/, versusLabel],
  [/^ui\/fight\/critical$/, criticalHitLabel],
];
