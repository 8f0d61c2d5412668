import type { BuildingRef } from '#features/business/building/BuildingRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { BuildingTypeItemUI } from '#ui/industry/item/BuildingTypeItem';

/** A shop for which partners can be looked for; null stands for all of them. */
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
