import { FarmFieldUI } from '#ui/farm/item/FarmField';
import type { FarmLands } from '../../FarmProxy';
import { FarmUnlockRefMgr } from '../../FarmRefs';
import type { FarmBlockItem } from './FarmBlockItem';

/** All plots of a farm, the player's own or another player's. */
export class FarmField extends FarmFieldUI {
  /** Pairs of a plot's number and its control. The scene names the controls `v1`, `v2`, … */
  get blocks(): readonly (readonly [index: number, block: FarmBlockItem])[] {
    const controls = this as unknown as Readonly<Record<string, FarmBlockItem | undefined>>;
    return FarmUnlockRefMgr.it.getRefs().flatMap(({ refId }) => {
      const block = controls[`v${refId}`];
      return block ? [[refId, block] as const] : [];
    });
  }

  show(lands: FarmLands, isReadOnly = false): void {
    for (const [index, block] of this.blocks) block.setData(lands.get(index), index, isReadOnly);
  }
}
