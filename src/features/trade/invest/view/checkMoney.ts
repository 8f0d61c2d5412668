import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { flashCounter } from '#kit/counter/TitleResInfoItem';

/** Whether the player owns this amount of money. If not, also shows a hint. */
export function checkMoney(amount: number): boolean {
  const isEnough = ItemProxy.re.getCount(eCURRENCY_INITIAL_TYPE.DOLLAR) >= Math.floor(amount);
  if (!isEnough) {
    ItemUtils.moneyNotEnough();
    flashCounter(eCURRENCY_INITIAL_TYPE.DOLLAR);
  }
  return isEnough;
}
