import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import type { ItemBox } from '#kit/item/ItemBox';
import { setListItemMiddle } from '#kit/list/fitList';
import { ArenaFastRewardItemUI } from '#ui/arena/item/ArenaFastRewardItem';

export interface ChallengeRewards {
  readonly items: readonly ItemVO[];
  /** Title of the row. A row without a title is numbered, such as "Challenge 3" for the third row. */
  readonly title?: string;
}

/** Maximum number of items in a centred list. A longer list scrolls, at the position and width in `ROOM`. */
const MAX_CENTRED = 3;
const ROOM = { x: 24, width: 515 };

export class ArenaFastRewardItem extends ArenaFastRewardItemUI {
  constructor() {
    super();
    // Don't offer ways to get these items, because the player has just won them.
    this.listReward.renderHandler = (box: ItemBox) => {
      box.showObtainChannel = false;
    };
  }

  setData(items: readonly ItemVO[], index: number, title = ''): void {
    const { listReward } = this;
    const isFew = items.length <= MAX_CENTRED;
    this.lbTitle.text = title || `${Language.p215}${numberToChinese(index + 1)}${Language.p216}`;
    if (isFew) setListItemMiddle(listReward, items.length, MAX_CENTRED);
    else Object.assign(listReward, { centerX: Number.NaN, ...ROOM });
    listReward.scroll = isFew ? 'none' : 'horizontal';
    listReward.array = items;
  }
}
