/*
 * Gives the building tables typed row types and lookup managers, whose accessors are named in the
 * options passed to `refs`. Managers that need more than those lookups are subclasses, reached
 * through the singleton getter `it`. Worker prices take the longest path: `workerPrices` expands
 * the price bands into one price per worker, and the manager keeps that list for later calls.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { workerPrices } from './BuildingRules';
import {
  buildingMoneySkillRef,
  buildingRandomEventRef,
  buildingRandomEventRewardRef,
  buildingRef,
  dollarRewardRef,
  industryLevelRef,
  managerLevelRef,
  workerPriceRef,
} from './tables';

export type BuildingRef = RowOf<typeof buildingRef>;
export type IndustryLevelRef = RowOf<typeof industryLevelRef>;
export type BuildingMoneySkillRef = RowOf<typeof buildingMoneySkillRef>;
export type DollarRewardRef = RowOf<typeof dollarRewardRef>;
export type BuildingRandomEventRef = RowOf<typeof buildingRandomEventRef>;
export type BuildingRandomEventRewardRef = RowOf<typeof buildingRandomEventRewardRef>;

export class BuildingRefMgr extends refs(buildingRef, { id: 'getBuildingRefById', all: 'getAllRefs' }) {
  static override get it(): BuildingRefMgr {
    return singleton(this);
  }

  /** Finds the shop that belongs to a furniture ranking. Returns undefined if `rankType` is another ranking. */
  getRefByRankType(rankType: number): BuildingRef | undefined {
    return this.getAllRefs().find((shop) => shop.rankType === rankType);
  }
}

export class IndustryLevelRefMgr extends refs(industryLevelRef, { id: 'getIndustryLevelRefById', all: 'getAllRefs' }) {
  static override get it(): IndustryLevelRefMgr {
    return singleton(this);
  }

  /**
   * Takes the id of the last row, so the highest level must come last in the table. An empty table
   * gives 0.
   */
  getMaxLevel(): number {
    return this.getAllRefs().at(-1)?.refId ?? 0;
  }
}

export class WorkerPriceRefMgr extends refs(workerPriceRef, { id: 'getWorkerPriceRefById', all: 'getAllRefs' }) {
  static override get it(): WorkerPriceRefMgr {
    return singleton(this);
  }

  /**
   * Expanded price lists by shop id. Entries are never dropped, so a list keeps the table contents
   * of its first use.
   */
  private readonly prices = new Map<number, readonly number[]>();

  /** Price of each worker of a shop, in the order of hiring. */
  pricesOf(building: number): readonly number[] {
    let prices = this.prices.get(building);
    // An empty list is truthy, so it is cached like any other. Callers share the stored array and
    // must not change it.
    if (!prices) this.prices.set(building, (prices = workerPrices(this.getAllRefs(), building)));
    return prices;
  }

  /** Whether a shop can't hire any more workers because its price list has no further entry. */
  workNumIsMax(building: number, workers: number): boolean {
    // If the last band ends at worker 30, the list has 30 prices: 29 workers leave room for one
    // more, 30 don't.
    return workers >= this.pricesOf(building).length;
  }
}

export const ManagerLevelRefMgr = refs(managerLevelRef, { id: 'getManagerLevelRefById' });

export const DollarRewardRefMgr = refs(dollarRewardRef, { id: 'getDollarRewardRefById', all: 'getAllRefs' });

export const BuildingRandomEventRefMgr = refs(buildingRandomEventRef, { id: 'getBuildingRandomEventRefById' });

export const BuildingRandomEventRewardRefMgr = refs(buildingRandomEventRewardRef, {
  id: 'getBuildingRandomEventRewardRefById',
  all: 'getBuildingRandomEventRewardRefList',
});

export class BuildingMoneySkillRefMgr extends refs(buildingMoneySkillRef, { id: 'rowOf' }) {
  static override get it(): BuildingMoneySkillRefMgr {
    return singleton(this);
  }

  /**
   * Rows are keyed by skill id and level together: id 3 at level 2 is looked up as "3_2".
   */
  getBuildingMoneySkillRefById = (id: number, level: number): BuildingMoneySkillRef | null =>
    this.rowOf(`${id}_${level}`);
}
