import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DiamondConsumeMainUI } from '#ui/diamondConsume/DiamondConsumeMain';
import { goalClaims } from '../../activity/goalClaims';
import { activityView } from '../../activity/view/activityView';
import { DiamondConsumeProxy } from '../DiamondConsumeProxy';

const { DiamondConsume } = CmdEnumActivityType;

/** Rewards for the diamonds that are spent in a few days. The operators choose its pictures. */
export class DiamondConsumeMain extends activityPage(DiamondConsumeMainUI, DiamondConsume, eOpenRefId.DiamondConsume) {
  private activityId = '';

  protected override listens(): Listens {
    return on(
      [CmdCode.DiamondConsumeInfo, CmdCode.DiamondConsumeProcessReward, CmdCode.DiamondConsumeBc],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const activity = activityView(this, DiamondConsume);
    if (!activity) return;
    const { btnTips, imgFront, imgStage, titleName } = this.ui;
    this.activityId = activity.activityId;
    titleName.text = activity.title;
    imgStage.skin = activity.buttonIcon1;
    imgFront.skin = activity.buttonIcon2;
    btnTips.clickHandler = () => UIHelper.showSysDescView(eSystemType.null, activity.buttonIcon3);
    DiamondConsumeProxy.re.markSeen();
  }

  protected override updateUI(): void {
    const { re } = DiamondConsumeProxy;
    const record = re.getInfo(this.activityId);
    if (!record) return;
    const goals = record.goals.map((row) => ({
      ...{ ...row, label: StringUtil.format(Language.m7, row.costNum), goal: row.costNum },
    }));
    this.ui.list.array = goalClaims(goals, {
      ...{ now: record.now, taken: record.taken, openLabel: Language.m6 },
      take: (refId) => re.sendDiamondConsumeProcessReward(this.activityId, refId),
    });
  }
}
