import { ClimbingMainViewItemUI } from '#ui/climbing/item/ClimbingMainViewItem';
import type { ClimbingVO, TowerFloor } from '../../ClimbingVO';

/** Storey of the tower with four floors. In the lowest storey, the first one is the foot of the tower. */
export class ClimbingMainViewItem extends ClimbingMainViewItemUI {
  /** Views of the storey's four floors, lowest first. */
  get cells() {
    const { uiRewardAndMonster1, uiRewardAndMonster2, uiRewardAndMonster3, uiRewardAndMonster4 } = this;
    return [uiRewardAndMonster1, uiRewardAndMonster2, uiRewardAndMonster3, uiRewardAndMonster4] as const;
  }

  setData(tower: ClimbingVO, floors: readonly TowerFloor[], isLowest: boolean): void {
    this.imgFoot.visible = isLowest;
    const all = isLowest ? [undefined, ...floors] : floors;
    for (const [i, cell] of this.cells.entries()) cell.setData(tower, all[i]);
  }
}
