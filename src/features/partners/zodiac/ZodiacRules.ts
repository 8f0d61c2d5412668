import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { zodiacCountryRef, zodiacPointEffectRef, zodiacPointRef, zodiacRef } from './tables';

export type ZodiacSign = RowOf<typeof zodiacRef>;
export type ZodiacConstellation = RowOf<typeof zodiacCountryRef>;
export type ZodiacStar = RowOf<typeof zodiacPointRef>;

/** Prices, requirements and bonuses of a player's stars. `levelOf` returns the level of a star. */
export class ZodiacRules {
  constructor(private readonly levelOf: (constellation: number, point: number) => number) {}

  /** Price of the next level; empty at the last one. */
  cost = ({ refId, pointRefId, effectId }: ZodiacStar): string =>
    rows(zodiacPointEffectRef).get(effectId, this.levelOf(refId, pointRefId))?.cost ?? '';

  /** Whether the previous star has the level that unlocks this one. */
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

  /** Number of constellations of the previous sign that must still be completed; 0 if the sign is open. */
  missing(sign: number): number {
    const unlock = rows(zodiacRef).get(sign)?.unlock ?? 0;
    return unlock === 0 ? 0 : Math.max(0, unlock - this.completeCount(sign - 1));
  }

  /** Bonus of a constellation now, or with all its stars at `level`. */
  effects = (constellation: number, level?: number): AttributeTriple[] =>
    rows(zodiacPointRef)
      .by('refId', constellation)
      .flatMap(
        ({ pointRefId, effectId }) =>
          (rows(zodiacPointEffectRef).get(effectId, level ?? this.levelOf(constellation, pointRefId))?.effect as
            | AttributeTriple[]
            | null) ?? [],
      );

  /** Bonus of all stars, for every partner. */
  allEffects = (): AttributeTriple[] => rows(zodiacCountryRef).flatMap(({ refId }) => this.effects(refId));
}
