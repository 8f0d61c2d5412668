import type { FightAttributionVO } from './FightAttributionVO';

/** What else raises the income of a shop: money before the ratios, and ratios in ten-thousandths. */
export interface IncomeSource {
  money?(building: number): number;
  ratio?(building: number): number;
}

/**
 * Features that make partners stronger or shops richer add themselves here when they are plugged in. All of it is summed
 * up, so that their order doesn't matter.
 */
export const sources = {
  income: [] as IncomeSource[],
  /** A partner's own attributes at her level. */
  talentBase: (_talent: number): FightAttributionVO | null => null,
  talentBonuses: [] as ((talent: number) => FightAttributionVO | null)[],
  /** What a partner's skills add to a shop, in ten-thousandths. */
  buildingSkill: (_talent: number, _building: number): number => 0,
};
