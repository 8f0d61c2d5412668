import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import type { ItemBox } from '#kit/item/ItemBox';
import { setListItemMiddle } from '#kit/list/fitList';
import { ArenaFastRewardItemUI } from '#ui/arena/item/ArenaFastRewardItem';

export interface Winnings {
  readonly items: readonly ItemVO[];
  /** Without one it is a single challenge. */
  readonly title?: string;
}

/** Up to so many stand in the middle; more of them scroll. */
const FEW = 3;
const ROOM = { x: 24, width: 515 };

export class ArenaFastRewardItem extends ArenaFastRewardItemUI {
  constructor() {
    super();
    // Whoever has won it knows where it comes from.
    this.listReward.renderHandler = (box: ItemBox) => {
      box.showObtainChannel = false;
    };
  }

  setData(items: readonly ItemVO[], index: number, title = ''): void {
    const { listReward } = this;
    const isFew = items.length <= FEW;
    this.lbTitle.text = title || `${Language.p215}${numberToChinese(index + 1)}${Language.p216}`;
    if (isFew) setListItemMiddle(listReward, items.length, FEW);
    else Object.assign(listReward, { centerX: Number.NaN, ...ROOM });
    listReward.scroll = isFew ? 'none' : 'horizontal';
    listReward.array = items;
  }
}
