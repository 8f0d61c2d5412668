import type { ItemVO } from '#data/item/ItemVO';
import { CommonRewardItemBoxUI } from '#ui/kit/reward/CommonRewardItemBox';

/** An item that may count double. */
export class CommonRewardItemBox extends CommonRewardItemBoxUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item.setData(item);
  }
}
