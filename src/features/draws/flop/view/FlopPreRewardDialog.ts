import { ItemUtils } from '#data/item/ItemUtils';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { FlopPreRewardDialogUI } from '#ui/flop/FlopPreRewardDialog';
import { type Flop, FlopProxy } from '../FlopProxy';

/** Preview of the rewards in the card game, with one page for each stage. Opens on the current stage. */
export class FlopPreRewardDialog extends view(FlopPreRewardDialogUI, eOpenRefId.Flop, ActivityRecordPage) {
  protected readonly records = FlopProxy.re.records;
  private stage = 1;

  protected override begin({ activity, stageId }: Flop): void {
    const { ui } = this;
    ui.lbDesc.text = activity.description;
    this.stage = Math.max(1, stageId);
    ui.imgLeft.clickHandler = () => this.showStage(this.stage - 1);
    ui.imgRight.clickHandler = () => this.showStage(this.stage + 1);
  }

  private showStage(stage: number): void {
    this.stage = stage;
    this.updateUI();
  }

  protected show({ rewards }: Flop): void {
    const { stage, ui } = this;
    const last = Math.max(...rewards.map(({ stageRefId }) => stageRefId));
    ui.listReward.array = rewards
      .filter(({ stageRefId }) => stageRefId === stage)
      .flatMap(({ reward }) => ItemUtils.design2itemList(reward).slice(0, 1));
    ui.lbRound.text = StringUtil.format(Language.y55, numberToChinese(stage));
    ui.lbCount.text = `${stage}/${last}`;
    ui.imgLeft.visible = stage > 1;
    ui.imgRight.visible = stage < last;
  }
}
