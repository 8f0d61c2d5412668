import { FarmFieldUI } from '#ui/farm/item/FarmField';
import type { FarmLands } from '../../FarmProxy';
import { FarmUnlockRefMgr } from '../../FarmRefs';
import type { FarmBlockItem } from './FarmBlockItem';

/** All plots of a farm: hers, or one that she looks at. */
export class FarmField extends FarmFieldUI {
  /** Each plot with its number. */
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
