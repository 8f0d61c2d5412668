import { Markup } from '#engine/text/markup';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { DiamondConsumeMainUI } from '#ui/chargeGoals/DiamondConsumeMain';
import { DiamondConsumeProxy, type SpendingGoals } from '../DiamondConsumeProxy';

/** Shows the rewards for spending diamonds during an activity. Operators set the pictures and the help text. */
export class DiamondConsumeMain extends view(DiamondConsumeMainUI, eOpenRefId.DiamondConsume, ActivityRecordPage) {
  protected readonly records = DiamondConsumeProxy.re.records;

  protected override begin({ activity }: SpendingGoals): void {
    const { btnTips, imgFront, imgStage, titleName } = this.ui;
    titleName.text = activity.title;
    imgStage.skin = activity.buttonIcon1;
    imgFront.skin = activity.buttonIcon2;
    btnTips.clickHandler = () => UIHelper.showSysDescView(eSystemType.null, Markup.ours(activity.buttonIcon3));
    DiamondConsumeProxy.re.markSeen();
  }

  protected override show({ activity, goals, now, taken }: SpendingGoals): void {
    const { re } = DiamondConsumeProxy;
    const rows = goals.map((row) => ({
      ...row,
      label: StringUtil.format(Language.m7, row.costNum),
      goal: row.costNum,
    }));
    this.ui.list.array = goalClaims(rows, {
      now,
      taken,
      openLabel: Language.m6,
      take: (refId) => re.sendDiamondConsumeProcessReward(activity.activityId, refId),
    });
  }
}
