import { ItemUtils } from '#data/item/ItemUtils';
import { parseRankRange } from '#framework/util/parseRankRange';
import { ArenaRewardItemUI } from '#ui/arena/item/ArenaRewardItem';
import type { ArenaRankRewardRef } from '../../ArenaRules';

const MEDALS = 3;

/** List item for the weekly reward of a range of ranks. */
export class ArenaRewardItem extends ArenaRewardItemUI {
  set dataSource(row: ArenaRankRewardRef) {
    this.setData(row);
  }

  setData({ rank, desc, reward }: ArenaRankRewardRef): void {
    const { from, to } = parseRankRange(rank);
    const hasMedal = from === to && from <= MEDALS;
    this.imgTop.visible = hasMedal;
    this.imgTop.skin = hasMedal ? `ui/guild/sh_1_${from}.png` : '';
    this.lblRank.text = hasMedal ? '' : desc;
    this.list.array = ItemUtils.design2itemList(reward);
  }
}
