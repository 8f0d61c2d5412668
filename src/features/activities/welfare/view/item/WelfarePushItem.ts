import type { ItemVO } from '#data/item/ItemVO';
import { WelfarePushItemUI } from '#ui/welfare/item/WelfarePushItem';
import { showPushReward } from '../push';

/** Reward for subscribing, as shown in the invitation dialog. */
export class WelfarePushItem extends WelfarePushItemUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    showPushReward(this, item);
  }
}
