import { criticalHitLabel, duelGround, duelPlayerHalf, duelRowShade, duelSkillBanner, versusLabel } from '../duel';
import type { PictureRule } from './request';

/** Pictures of battles between partners. */
export const duelPictureRules: readonly PictureRule[] = [
  [/^ui\/fight\/ground$/, duelGround],
  [/^ui\/fight\/front$/, duelPlayerHalf],
  [/^ui\/fight\/row$/, duelRowShade],
  [/^ui\/fight\/banner$/, duelSkillBanner],
  [/^ui\/fight\/vs$/, versusLabel],
  [/^ui\/fight\/critical$/, criticalHitLabel],
];
