import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumbers } from '#data/ref/constants';
import { MainlineEventItemUI } from '#ui/mainline/item/MainlineEventItem';

/** Pictures for likely, less likely and rare outcomes, in the order of the limits in `mainlineOptionRate`. */
const BANDS = [
  'ui/mainline/chapter/zxqj_10.png',
  'ui/mainline/chapter/zxqj_11.png',
  'ui/mainline/chapter/zxqj_12.png',
  'ui/mainline/chapter/zxqj_12.png',
];

/** Item that a decision may bring, and how likely it is. */
export class MainlineEventItem extends MainlineEventItemUI {
  set dataSource(outcome: readonly number[]) {
    this.setData(outcome);
  }

  setData([item = 0, , rate = 0]: readonly number[]): void {
    this.itemBox.dataSource = new ItemVO(item, 1);
    this.itemBox.setCustomCountStr('');
    const limits = getConstantRefNumbers('mainlineOptionRate');
    this.imgRate.skin = BANDS[limits.findIndex((limit) => rate >= limit)] ?? '';
  }
}
