import type { BuildingRef } from '#features/business/building/BuildingRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { BuildingTypeItemUI } from '#ui/industry/item/BuildingTypeItem';

/** Shop in the filter of the partner list; null stands for all shops. */
export class BuildingTypeItem extends BuildingTypeItemUI {
  set dataSource(row: BuildingRef | null) {
    this.setData(row);
  }

  set selected(on: boolean) {
    this.select(on);
  }

  setData(row: BuildingRef | null): void {
    this.imgBuilding.skin = row ? PathUtil.getBuildingIcon(row.imgBuilding) : '';
    this.lbAll.visible = row === null;
  }

  select(on: boolean): void {
    this.imgSelect.visible = on;
  }
}
