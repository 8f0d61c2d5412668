import type { ItemVO } from '#data/item/ItemVO';
import { CommonRewardItemBoxUI } from '#ui/kit/reward/CommonRewardItemBox';

/** Cell of a reward list. A "×2" mark can show that the reward is doubled. */
export class CommonRewardItemBox extends CommonRewardItemBoxUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item.setData(item);
  }
}
