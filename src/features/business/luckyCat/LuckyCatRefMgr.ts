/*
 * Serves the design rows of the lucky cats: a shop's cat by shop id, a bell position by its id,
 * and a level's row through `catLevelRow`.
 */
import { RefLoader } from '#data/ref/RefLoader';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { catLevelRow } from './LuckyCatRules';
import { bellPosRef, buildingCatRef, catLevelRef } from './tables';

export type BuildingCatRef = RowOf<typeof buildingCatRef>;
export type CatLevelRef = RowOf<typeof catLevelRef>;

/** Design tables of the lucky cats: the cat of each shop, levels, and positions of the bells. */
export class LuckyCatRefMgr extends refs(catLevelRef, { all: 'getCatLevelRefs' }) {
  static override get it(): LuckyCatRefMgr {
    return singleton(this);
  }

  private readonly cats = RefLoader.it.gainDict(buildingCatRef);
  private readonly bells = RefLoader.it.gainDict(bellPosRef);

  getBuildingCatRef = (building: number): BuildingCatRef | null => this.cats.get(building);
  getBuildingCatRefs = (): BuildingCatRef[] => this.cats.values();
  /**
   * Clamped at the top only: with 20 rows, level 21 gives row 20, while level 0 gives undefined.
   */
  getCatLevelRef = (level: number): CatLevelRef | undefined => catLevelRow(this.getCatLevelRefs(), level);
  getBellPosRef = (id: number): RowOf<typeof bellPosRef> | null => this.bells.get(id);
  /**
   * The row count equals the highest level only because levels start at 1 and have no gaps.
   */
  getMaxLevel = (): number => this.getCatLevelRefs().length;
}
