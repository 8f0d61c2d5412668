import { ItemUtils } from '#data/item/ItemUtils';
import { sumAttributes } from '#features/partners/companion/attributeSets';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { ZodiacMgr } from './ZodiacMgr';
import type { ZodiacCountryRef, ZodiacPointRef, ZodiacRef } from './ZodiacRefs';

/** Constellation for one zodiac sign and country, with the player's progress and the current bonuses. */
export class ZodiacVO {
  constructor(readonly countryRef: ZodiacCountryRef) {}

  get refId(): number {
    return this.countryRef.refId;
  }
  get zodiacId(): number {
    return this.countryRef.zodiacId;
  }
  get country(): number {
    return this.countryRef.country;
  }
  get zodiacRef(): ZodiacRef | null {
    return ZodiacMgr.it.getZodiacRef(this.zodiacId);
  }
  get type(): number {
    return this.zodiacRef?.type ?? 0;
  }
  get name(): string {
    return this.zodiacRef?.name ?? '';
  }
  get animal(): string {
    return this.zodiacRef?.animal ?? '';
  }
  get icon(): string {
    return this.zodiacRef?.icon ?? '';
  }
  get pointsRef(): ZodiacPointRef[] {
    return ZodiacMgr.it.getZodiacPointRefs(this.refId);
  }

  /** Number of the constellation's stars at their highest level (`count`), and of all its stars (`total`). */
  get progress(): { readonly count: number; readonly total: number } {
    return ZodiacMgr.it.rules.progress(this.refId);
  }
  get isComplete(): boolean {
    return ZodiacMgr.it.rules.isComplete(this.refId);
  }

  /** Whether a star can be upgraded: the player has enough of at least one item in the star's price. */
  get canUp(): boolean {
    const { rules } = ZodiacMgr.it;
    if (this.isComplete || rules.missing(this.zodiacId) > 0) return false;
    return this.pointsRef.some(
      (point) =>
        rules.isReached(point) &&
        ItemUtils.design2itemList(rules.cost(point)).some((price) => ItemUtils.isCostEnough([price])),
    );
  }

  get totalAttr(): FightAttributionVO {
    return sumAttributes(ZodiacMgr.it.rules.effects(this.refId));
  }
  get oneAttr(): FightAttributionVO {
    return sumAttributes(ZodiacMgr.it.rules.effects(this.refId, 1));
  }
}
