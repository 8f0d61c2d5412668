import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { showCentred } from '#kit/list/fitList';
import { BargainPreRewardItemUI } from '#ui/bargain/item/BargainPreRewardItem';
import { BargainProxy } from '../../BargainProxy';
import { BargainRefMgr, type BargainStageRef } from '../../BargainRefMgr';
import { parseGradeThresholds, rewardForGrade } from '../../BargainRules';

const PER_ROW = 5;

/** Minimum score and rewards of one grade. */
export class BargainPreRewardItem extends BargainPreRewardItemUI {
  update(row: BargainStageRef, grade: number): void {
    const thresholds = parseGradeThresholds(BargainRefMgr.it.getScore(row.scoreRefId)!);
    const items = ItemUtils.getPreviewItem(rewardForGrade(row, grade));
    this.lbGrade.text = `${BargainProxy.re.getStarStr(grade)}${Language.p253}`;
    this.lbLeast.text = `${Language.p254}${thresholds[grade - 1]}`;
    showCentred(this.listItem, items, PER_ROW);
  }
}
