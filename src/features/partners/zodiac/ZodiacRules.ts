import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { zodiacCountryRef, zodiacPointEffectRef, zodiacPointRef, zodiacRef } from './tables';

export type ZodiacSign = RowOf<typeof zodiacRef>;
export type ZodiacConstellation = RowOf<typeof zodiacCountryRef>;
export type ZodiacStar = RowOf<typeof zodiacPointRef>;

/** Prices, requirements and bonuses of the stars in a player's zodiac. `levelOf` returns the level of a star. */
export class ZodiacRules {
  constructor(private readonly levelOf: (constellation: number, point: number) => number) {}

  /** Price of a star's next level; empty at the highest level. */
  cost = ({ refId, pointRefId, effectId }: ZodiacStar): string =>
    rows(zodiacPointEffectRef).get(effectId, this.levelOf(refId, pointRefId))?.cost ?? '';

  /** Whether a star is unlocked: the star before it has reached the required level. */
  isReached({ refId, prePointLevel }: ZodiacStar): boolean {
    const [point = 0, level = 0] = prePointLevel.split('_').map(Number);
    return point === 0 || this.levelOf(refId, point) >= level;
  }

  progress(constellation: number): { readonly count: number; readonly total: number } {
    const points = rows(zodiacPointRef).by('refId', constellation);
    return { count: points.filter((point) => !this.cost(point)).length, total: points.length };
  }

  isComplete(constellation: number): boolean {
    const { count, total } = this.progress(constellation);
    return total > 0 && count >= total;
  }

  completeCount = (sign: number): number =>
    rows(zodiacCountryRef)
      .by('zodiacId', sign)
      .filter(({ refId }) => this.isComplete(refId)).length;

  /**
   * Number of constellations in the previous zodiac sign that must still be completed to unlock this sign; 0 if it is
   * unlocked.
   */
  missing(sign: number): number {
    const unlock = rows(zodiacRef).get(sign)?.unlock ?? 0;
    return unlock === 0 ? 0 : Math.max(0, unlock - this.completeCount(sign - 1));
  }

  /**
   * Bonus of a constellation at the current levels of its stars. With `level`, the bonus if all its stars had this
   * level.
   */
  effects = (constellation: number, level?: number): AttributeTriple[] =>
    rows(zodiacPointRef)
      .by('refId', constellation)
      .flatMap(
        ({ pointRefId, effectId }) =>
          (rows(zodiacPointEffectRef).get(effectId, level ?? this.levelOf(constellation, pointRefId))?.effect as
            | AttributeTriple[]
            | null) ?? [],
      );

  /** Total bonus of all stars. Every partner receives it. */
  allEffects = (): AttributeTriple[] => rows(zodiacCountryRef).flatMap(({ refId }) => this.effects(refId));
}
