import { BuildingStarPearOrchardAuditionTwoItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardAuditionTwoItem';

/** List row with one or two theatre roles. */
export class BuildingStarPearOrchardAuditionTwoItem extends BuildingStarPearOrchardAuditionTwoItemUI {
  set dataSource(roles: string) {
    this.setData(roles);
  }

  /** Shows the roles with the given ids: "11" or "11,12". */
  setData(roles: string): void {
    const ids = roles.split(',').map(Number);
    for (const [i, cell] of [this.view1, this.view2].entries()) {
      const id = ids[i];
      cell.visible = Boolean(id);
      if (id) cell.setData(id);
    }
  }
}
