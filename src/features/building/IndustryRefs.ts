/*
 * Looks up the furniture, slots and flowers of the shops. The class itself is built on the slot
 * table, with an index by building, while three more tables are loaded as fields beside it. The
 * methods join them for callers, who get null, 0 or an empty list where nothing fits.
 */
import { RefLoader } from '#data/ref/RefLoader';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { buildingFlowerConfigRef, buildingFlowerRef, buildingFurnitureRef, buildingFurnitureSlotRef } from './tables';

export type BuildingFurnitureSlotRef = RowOf<typeof buildingFurnitureSlotRef>;
export type BuildingFurnitureRef = RowOf<typeof buildingFurnitureRef>;
export type BuildingFlowerRef = RowOf<typeof buildingFlowerRef>;

/** What can stand inside the shops, and where. */
export class IndustryRefMgr extends refs(buildingFurnitureSlotRef, {
  id: 'getSlotRef',
  by: { slotsOf: 'buildingRefId' },
}) {
  static override get it(): IndustryRefMgr {
    return single(this);
  }

  private readonly furniture = RefLoader.it.gainDict(buildingFurnitureRef);
  private readonly flowerConfigs = RefLoader.it.gainDict(buildingFlowerConfigRef);
  private readonly flowers = RefLoader.it.gainDict(buildingFlowerRef);

  getSlotRefs(building: number): BuildingFurnitureSlotRef[] {
    return this.slotsOf(building).sort((a, b) => a.sort - b.sort);
  }

  getFurnitureRef(id: number): BuildingFurnitureRef | null {
    return this.furniture.get(id);
  }

  /**
   * Both must match: the slot the piece belongs to and its kind.
   */
  getFurnitureRefs(slot: number, kind: number): BuildingFurnitureRef[] {
    return this.furniture.values().filter(({ slotId, type }) => slotId === slot && type === kind);
  }

  /** The level after this one opens another part of the shop. */
  getNextLevelUnlockArea(building: number, level: number): boolean {
    // The area of the first slot, by `sort`, that opens at exactly this level, which is the number
    // after the underscore in `condition`.
    const areaAt = (at: number): number | undefined =>
      this.getSlotRefs(building).find(({ condition }) => Number(condition.split('_')[1]) === at)?.area;
    // True if a slot opening at level 5 lies in area 1 and one opening at 6 in area 2, asked with
    // 5. If either level opens no slot, the defaults make it false.
    return (areaAt(level + 1) ?? 0) > (areaAt(level) ?? Number.POSITIVE_INFINITY);
  }

  getFlowerRef(item: number): BuildingFlowerRef | null {
    return this.flowers.get(item);
  }

  /** How many flowers count at one time. */
  flowerLimit(building: number): number {
    // Without a row there is no room, so no flower counts in that shop.
    return this.flowerConfigs.get(building)?.recLimit ?? 0;
  }
}
