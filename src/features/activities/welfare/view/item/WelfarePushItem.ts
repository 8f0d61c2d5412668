import type { ItemVO } from '#data/item/ItemVO';
import { WelfarePushItemUI } from '#ui/welfare/item/WelfarePushItem';
import { showSubscriptionReward } from '../push';

/** Reward for subscribing to the game's news, as shown in the invitation dialog */
export class WelfarePushItem extends WelfarePushItemUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    showSubscriptionReward(this, item);
  }
}
