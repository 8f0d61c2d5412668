import type { eAttributeType } from '#framework/enums/talents';
import type { TextKey } from '#framework/Language';
import type { FightAttributionVO } from './FightAttributionVO';

/** Bonus to the income of shops: `money` per minute before ratios are applied, and `ratio` in ten-thousandths. */
export interface IncomeSource {
  /** Name of the bonus where the game explains the income. */
  readonly label: TextKey;
  money?(building: number): number;
  ratio?(building: number): number;
}

/**
 * Bonus to the attributes of partners. With a label, it has its own row where the game explains a partner's attributes.
 */
export interface TalentBonus {
  readonly label?: TextKey;
  of(talent: number): FightAttributionVO | null;
}

/** Data about the player's partners. */
export interface PartnerSource {
  /** Whether the player has this partner. */
  owns(talent: number): boolean;
  /** Partners in the battle line-up, or all others. */
  lineUp(onBattle: boolean): readonly number[];
  /** Partners who don't work in any shop. */
  idle(): readonly number[];
  /** Attribute as calculated by the server, like `power`. */
  attribute(talent: number, type: eAttributeType): number;
  power(talent: number): number;
}

/** Bonuses to shops and partners. Features add theirs in `plug`, in any order, since all bonuses are added up. */
export const fightSources = {
  income: [] as IncomeSource[],
  partners: {
    owns: () => false,
    lineUp: () => [],
    idle: () => [],
    attribute: () => 0,
    power: () => 0,
  } as PartnerSource,
  /** The partner's own attributes at the current level. */
  talentBase: (_talent: number): FightAttributionVO | null => null,
  talentBonuses: [] as TalentBonus[],
  /** Bonus of a partner's skills to a shop, in ten-thousandths. */
  buildingSkill: (_talent: number, _building: number): number => 0,
};
