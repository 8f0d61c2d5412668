import type { ItemVO } from '#data/item/ItemVO';
import { PathUtil } from '#framework/util/PathUtil';
import { WelfareWeiBoItemUI } from '#ui/welfare/item/WelfareWeiBoItem';
import { showSubscriptionReward } from '../push';

/** Reward for subscribing to the game's news, as shown in a tab of the welfare dialog */
export class WelfareWeiBoItem extends WelfareWeiBoItemUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    this.imgItemQuality.skin = PathUtil.getItemQualityBg(item.order);
    showSubscriptionReward(this, item);
  }
}
