import { GuildNoctivagantRefMgr } from './GuildNoctivagantRefs';
import { eNoctivagantReward, findReachedRow } from './NoctivagantRules';

const SEALS = [
  'ui/guildNoctivagant/commerce_f.png',
  'ui/guildNoctivagant/commerce_e.png',
  'ui/guildNoctivagant/commerce_c.png',
  'ui/guildNoctivagant/commerce_b.png',
  'ui/guildNoctivagant/commerce_a.png',
  'ui/guildNoctivagant/commerce_s.png',
  'ui/guildNoctivagant/commerce_ss.png',
] as const;

/** Image path of the seal for an outfit's grade, from 1 (F) to 7 (SS). */
export const gradeSealPath = (grade: number): string => SEALS[grade - 1] ?? '';

/** Image path of the seal for an outfit with this score. Empty if the score is too low for any grade. */
export const scoreSealPath = (score: number): string =>
  gradeSealPath(
    findReachedRow(GuildNoctivagantRefMgr.it.getRewardRefsWithType(eNoctivagantReward.grade), score)?.id ?? 0,
  );
