import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumbers } from '#data/ref/constants';
import { MainlineEventItemUI } from '#ui/mainline/item/MainlineEventItem';

/**
 * Pictures that show how likely an outcome is, from likely to rare. `mainlineOptionRate` contains the minimum chance in
 * percent for each picture.
 */
const BANDS = [
  'ui/mainline/chapter/zxqj_10.png',
  'ui/mainline/chapter/zxqj_11.png',
  'ui/mainline/chapter/zxqj_12.png',
  'ui/mainline/chapter/zxqj_12.png',
];

/** Possible reward for an option of a story decision, with a picture that shows how likely the reward is. */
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
