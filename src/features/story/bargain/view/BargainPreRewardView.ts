import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { BargainPreRewardViewUI } from '#ui/bargain/BargainPreRewardView';
import { BargainRefMgr } from '../BargainRefMgr';
import { GRADE_SS } from '../BargainRules';
import { BargainPreRewardItem } from './item/BargainPreRewardItem';

/** Previews the rewards of a deal for each grade, from C to SS. */
export class BargainPreRewardView extends view(BargainPreRewardViewUI, eOpenRefId.acquisition)<
  readonly [stage: number]
> {
  protected override updateUI(): void {
    const { boxGrades } = this.ui;
    const row = BargainRefMgr.it.getStage(this.args[0]);
    this.setTitle(Language.p261);
    boxGrades.destroyChildren();
    for (let grade = 1; row && grade <= GRADE_SS; grade++)
      boxGrades.addChild(new BargainPreRewardItem()).update(row, grade);
  }
}
