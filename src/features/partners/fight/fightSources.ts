import type { eAttributeType } from '#framework/enums/talents';
import type { TextKey } from '#framework/Language';
import type { FightAttributionVO } from './FightAttributionVO';

/** Bonus to the income of shops. `money` is a fixed income per minute, `ratio` an increase in ten-thousandths. */
export interface IncomeSource {
  /** Name of the bonus in the breakdown of a shop's income. */
  readonly label: TextKey;
  money?(building: number): number;
  ratio?(building: number): number;
}

/** Bonus to partners' attributes. `label` names the bonus in the breakdown of a partner's attributes. */
export interface TalentBonus {
  readonly label?: TextKey;
  of(talent: number): FightAttributionVO | null;
}

/** Functions that return data about the player's partners. */
export interface PartnerSource {
  owns(talent: number): boolean;
  /** Ids of the partners in the battle line-up, or of all other partners if `onBattle` is false. */
  lineUp(onBattle: boolean): readonly number[];
  /** Ids of the partners who don't work in any shop. */
  idle(): readonly number[];
  /** Value of an attribute, as calculated by the server. `power` is also calculated by the server. */
  attribute(talent: number, type: eAttributeType): number;
  power(talent: number): number;
}

/** Data and bonuses that features register at start-up, to calculate shops' income and partners' attributes. */
export const fightSources = {
  income: [] as IncomeSource[],
  partners: {
    owns: () => false,
    lineUp: () => [],
    idle: () => [],
    attribute: () => 0,
    power: () => 0,
  } as PartnerSource,
  /**
   * Returns a partner's own attributes, without bonuses, at the current or another level. The `talent` feature sets
   * this function when the game starts.
   */
  talentBase: (_talent: number, _level?: number): FightAttributionVO | null => null,
  talentBonuses: [] as TalentBonus[],
  /** Bonus of a partner's skills to a shop's income, in ten-thousandths. Replaced by the `talent` feature. */
  buildingSkill: (_talent: number, _building: number): number => 0,
};
