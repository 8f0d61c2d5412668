import { RefLoader } from '#data/ref/RefLoader';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { pickRandom } from '#framework/util/pickRandom';
import {
  buildingCustomerEventRef,
  buildingDecorateRef,
  buildingFlowerConfigRef,
  buildingFlowerRef,
  buildingFurnitureRef,
  buildingFurnitureSlotRef,
  buildingShopperRef,
} from './tables';

export type BuildingFurnitureSlotRef = RowOf<typeof buildingFurnitureSlotRef>;
export type BuildingFurnitureRef = RowOf<typeof buildingFurnitureRef>;
export type BuildingDecorateRef = RowOf<typeof buildingDecorateRef>;
export type BuildingCustomerEventRef = RowOf<typeof buildingCustomerEventRef>;
export type BuildingShopperRef = RowOf<typeof buildingShopperRef>;
export type BuildingFlowerRef = RowOf<typeof buildingFlowerRef>;

/** Design tables for the inside of the shops: furniture, decoration, customers and flowers. */
export class IndustryRefMgr extends refs(buildingFurnitureSlotRef, {
  id: 'getSlotRef',
  by: { slotsOf: 'buildingRefId' },
}) {
  static override get it(): IndustryRefMgr {
    return singleton(this);
  }

  private readonly pieces = RefLoader.it.gain(buildingFurnitureRef);
  private readonly furniture = RefLoader.it.formatRefD2(this.pieces, ['refId']);
  private readonly kinds = RefLoader.it.formatRefD2(this.pieces, ['slotId', 'type'], true);
  private readonly flowerConfigs = RefLoader.it.gainDict(buildingFlowerConfigRef);
  private readonly flowers = RefLoader.it.gainDict(buildingFlowerRef);
  private readonly decorations = RefLoader.it.gainDictArr(buildingDecorateRef, 'refId');
  private readonly customers = RefLoader.it.gainDict(buildingCustomerEventRef);
  private readonly shoppers = RefLoader.it.gainDict(buildingShopperRef);

  getSlotRefs(building: number): BuildingFurnitureSlotRef[] {
    return this.slotsOf(building).sort((a, b) => a.sort - b.sort);
  }

  getFurnitureRef(id: number): BuildingFurnitureRef | null {
    return this.furniture.get(id);
  }

  /** Furniture of this kind for a slot, in the order of the table. */
  getFurnitureRefs(slot: number, kind: number): readonly BuildingFurnitureRef[] {
    return this.kinds.get(`${slot}_${kind}`) ?? [];
  }

  /** Decoration rows of a shop, grouped by `refId`. The scene shows each group's first row that fits the furniture. */
  getDecorateRefs(building: number): BuildingDecorateRef[][] {
    const groups = this.decorations.values().sort(([a], [b]) => a!.refId - b!.refId);
    return groups.filter(([first]) => first!.buildingRefId === building);
  }

  getCustomerEventRef(id: number): BuildingCustomerEventRef | null {
    return this.customers.get(id);
  }

  getCustomerEventRefs(building: number): BuildingCustomerEventRef[] {
    return this.customers.values().filter(({ buildingRefId }) => buildingRefId === building);
  }

  /** Picks the table row of a random passer-by for the street outside a shop. Undefined if the table has none. */
  getRandomEventRef(): BuildingCustomerEventRef | undefined {
    return pickRandom(this.customers.values().filter(({ type }) => type === 1));
  }

  getShopperRef(id: number): BuildingShopperRef | null {
    return this.shoppers.get(id);
  }

  /** Unlock condition of an area: "1_" and the required shop level, such as "1_4" for level 4. */
  getAreaCondition(building: number, area: number): string | undefined {
    return this.getSlotRefs(building).find((slot) => slot.area === area)?.condition;
  }

  /** Whether the next level unlocks a higher area than `level` did. Always false if `level` unlocked no slot. */
  getNextLevelUnlockArea(building: number, level: number): boolean {
    const areaAt = (at: number): number | undefined =>
      this.getSlotRefs(building).find(({ condition }) => Number(condition.split('_')[1]) === at)?.area;
    return (areaAt(level + 1) ?? 0) > (areaAt(level) ?? Number.POSITIVE_INFINITY);
  }

  getFlowerRef(item: number): BuildingFlowerRef | null {
    return this.flowers.get(item);
  }

  /** Kinds of flowers, the cheapest first. Only the first row limits free flowers and receivers per day. */
  getFlowerRefs(): BuildingFlowerRef[] {
    return this.flowers.values();
  }

  getFlowerConfigRef(building: number): RowOf<typeof buildingFlowerConfigRef> | null {
    return this.flowerConfigs.get(building);
  }
}
