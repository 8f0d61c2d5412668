import { GuildNoctivagantRefMgr } from './GuildNoctivagantRefs';
import { eNoctivagantReward, reached } from './NoctivagantRules';

const SEALS = [
  'ui/guildNoctivagant/commerce_f.png',
  'ui/guildNoctivagant/commerce_e.png',
  'ui/guildNoctivagant/commerce_c.png',
  'ui/guildNoctivagant/commerce_b.png',
  'ui/guildNoctivagant/commerce_a.png',
  'ui/guildNoctivagant/commerce_s.png',
  'ui/guildNoctivagant/commerce_ss.png',
] as const;

/** The seal of a grade, from 1 on. */
export const sealOf = (grade: number): string => SEALS[grade - 1] ?? '';

/** The seal that a score wins; none below the first grade. */
export const sealFor = (score: number): string =>
  sealOf(reached(GuildNoctivagantRefMgr.it.getRewardRefsWithType(eNoctivagantReward.grade), score)?.id ?? 0);
