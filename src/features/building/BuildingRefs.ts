/*
 * Gives typed access to the tables about buildings. Each manager is made by `refMgr` from one
 * table and the names its look-up methods shall have, and is reached through `it`. Only the worker
 * prices are worked out further: they are unfolded from bands into one list for each shop, which
 * also tells how many workers fit.
 */
import { refMgr } from '#data/ref/refMgr';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { workerPrices } from './BuildingRules';
import {
  buildingRandomEventRef,
  buildingRandomEventRewardRef,
  buildingRef,
  dollarRewardRef,
  industryLevelRef,
  workerPriceRef,
} from './tables';

/**
 * The row types are derived from the tables, so a changed column shows up here by itself.
 */
export type BuildingRef = RowOf<typeof buildingRef>;
export type IndustryLevelRef = RowOf<typeof industryLevelRef>;
export type DollarRewardRef = RowOf<typeof dollarRewardRef>;
export type BuildingRandomEventRef = RowOf<typeof buildingRandomEventRef>;
export type BuildingRandomEventRewardRef = RowOf<typeof buildingRandomEventRewardRef>;

export class BuildingRefMgr extends refMgr(buildingRef, 'getBuildingRefById', 'getAllRefs') {
  static get it(): BuildingRefMgr {
    return single(this);
  }
}

export class IndustryLevelRefMgr extends refMgr(industryLevelRef, 'getIndustryLevelRefById', 'getAllRefs') {
  static get it(): IndustryLevelRefMgr {
    return single(this);
  }

  /**
   * Takes the `refId` of the last row, so the table has to be in ascending order. An empty table
   * gives 0.
   */
  getMaxLevel(): number {
    return this.getAllRefs().at(-1)?.refId ?? 0;
  }
}

export class WorkerPriceRefMgr extends refMgr(workerPriceRef, 'getWorkerPriceRefById', 'getAllRefs') {
  static get it(): WorkerPriceRefMgr {
    return single(this);
  }

  /**
   * Filled by `pricesOf` on first use, because unfolding walks all bands.
   */
  private readonly prices = new Map<number, readonly number[]>();

  /** What each worker of a shop costs, the first one first. */
  pricesOf(building: number): readonly number[] {
    let prices = this.prices.get(building);
    if (!prices) this.prices.set(building, (prices = workerPrices(this.getAllRefs(), building)));
    return prices;
  }

  /** Nobody else can be hired there. */
  workNumIsMax(building: number, workers: number): boolean {
    // The list has one price for each possible worker: if the last band ends at 30, a shop with 30
    // workers is full.
    return workers >= this.pricesOf(building).length;
  }
}

export class DollarRewardRefMgr extends refMgr(dollarRewardRef, 'getDollarRewardRefById', 'getAllRefs') {
  static get it(): DollarRewardRefMgr {
    return single(this);
  }
}

export class BuildingRandomEventRefMgr extends refMgr(buildingRandomEventRef, 'getBuildingRandomEventRefById') {
  static get it(): BuildingRandomEventRefMgr {
    return single(this);
  }
}

export class BuildingRandomEventRewardRefMgr extends refMgr(
  buildingRandomEventRewardRef,
  'getBuildingRandomEventRewardRefById',
  'getBuildingRandomEventRewardRefList',
) {
  static get it(): BuildingRandomEventRewardRefMgr {
    return single(this);
  }
}
