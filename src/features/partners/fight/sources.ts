import type { eAttributeType } from '#framework/enums/talents';
import type { TextKey } from '#framework/Language';
import type { FightAttributionVO } from './FightAttributionVO';

/** What else raises the income of a shop: money before the ratios, and ratios in ten-thousandths. */
export interface IncomeSource {
  /** What it is called where the income is explained. */
  readonly label: TextKey;
  money?(building: number): number;
  ratio?(building: number): number;
}

/** Something that makes partners stronger. Those with a label have a line of their own where her values are explained. */
export interface TalentBonus {
  readonly label?: TextKey;
  of(talent: number): FightAttributionVO | null;
}

/** What is asked about partners. */
export interface PartnerSource {
  /** The player has her. */
  owns(talent: number): boolean;
  /** Of the battle line-up, or all others. */
  lineUp(onBattle: boolean): readonly number[];
  /** Those who work nowhere. */
  idle(): readonly number[];
  /** As the server counts it: an attribute, and all of them together. */
  attribute(talent: number, type: eAttributeType): number;
  power(talent: number): number;
}

/**
 * Features that make partners stronger or shops richer add themselves here when they are plugged in. All of it is summed
 * up, so that their order doesn't matter.
 */
export const sources = {
  income: [] as IncomeSource[],
  partners: {
    owns: () => false,
    lineUp: () => [],
    idle: () => [],
    attribute: () => 0,
    power: () => 0,
  } as PartnerSource,
  /** A partner's own attributes at her level. */
  talentBase: (_talent: number): FightAttributionVO | null => null,
  talentBonuses: [] as TalentBonus[],
  /** What a partner's skills add to a shop, in ten-thousandths. */
  buildingSkill: (_talent: number, _building: number): number => 0,
};
