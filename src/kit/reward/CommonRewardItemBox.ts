import type { ItemVO } from '#data/item/ItemVO';
import { CommonRewardItemBoxUI } from '#ui/kit/reward/CommonRewardItemBox';

/** Cell of a reward list that can mark its item as doubled. */
export class CommonRewardItemBox extends CommonRewardItemBoxUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item.setData(item);
  }
}
