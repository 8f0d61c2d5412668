import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { CommonSimpleRankRewardItemUI } from '#ui/kit/reward/CommonSimpleRankRewardItem';

/** Rewards for a rank or a range of ranks, as shown in a row of `CommonSimpleRankRewardDialog`. */
export interface RankReward {
  /** Label of a rank or a range of ranks. */
  readonly name: string;
  readonly reward: string;
}

interface RewardCell {
  readonly imgCost: Image;
  readonly lbCount: Label;
  dataSource: ItemVO;
}

const MAX_ITEMS = 4;

export class CommonSimpleRankRewardItem extends CommonSimpleRankRewardItemUI {
  constructor() {
    super();
    this.list.renderHandler = ({ imgCost, lbCount }: RewardCell, index: number) => {
      const item: ItemVO = this.list.getItem(index);
      imgCost.skin = item.getItemIcon();
      imgCost.clickHandler = () => ItemUtils.showCommonItemDetail(item);
      lbCount.text = `X${item.getBriefCount()}`;
    };
  }

  set dataSource(row: RankReward) {
    this.setData(row);
  }

  setData({ name, reward }: RankReward): void {
    this.lbName.text = name;
    this.list.array = ItemUtils.design2itemList(reward).slice(0, MAX_ITEMS);
  }
}
