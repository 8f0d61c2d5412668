/*
 * Shows the owned seeds and fertilizers in a grid, and rebuilds it whenever an item message
 * arrives.
 */
import { ItemProxy } from '#data/item/ItemProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { FarmStorageViewUI } from '#ui/farm/FarmStorageView';
import { FarmFoodRefMgr, FarmSeedRefMgr } from '../FarmRefs';

const [CELLS_PER_ROW, MIN_ROWS] = [4, 4];

/** Lists the player's seeds and fertilizers. */
export class FarmStorageView extends view(FarmStorageViewUI, eOpenRefId.farm) {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override updateUI(): void {
    const items = [...FarmSeedRefMgr.it.getRefs(), ...FarmFoodRefMgr.it.getRefs()].flatMap(({ refId }) => {
      const item = ItemProxy.re.getItemVO(refId);
      // `flatMap` drops an empty array, so items with a count of 0 leave no gap.
      return item && item.count > 0 ? item : [];
    });
    // Pads the grid to full rows: 17 items give 5 rows, so 20 cells with 3 nulls, while an empty
    // storage still shows 16 cells.
    const rows = Math.max(MIN_ROWS, Math.ceil(items.length / CELLS_PER_ROW));
    this.ui.listStorage.array = Array.from({ length: rows * CELLS_PER_ROW }, (_, place) => items[place] ?? null);
    this.ui.imgMore.visible = rows > MIN_ROWS;
  }
}
