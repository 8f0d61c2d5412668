import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DyLimitTimeActivityDialogUI } from '#ui/limitReward/DyLimitTimeActivityDialog';
import { DyLimitTimeActivityProxy } from '../DyLimitTimeActivityProxy';
import type { DyLimitTimeActivityVO } from '../DyLimitTimeActivityVO';

const { DyLimitRewardActivity } = CmdEnumActivityType;

/** Tab of the welfare view with the rewards of limited-time activities. `host` is the name of that view. */
export class DyLimitTimeActivityDialog extends activityPage(
  DyLimitTimeActivityDialogUI,
  DyLimitRewardActivity,
  eOpenRefId.limitActivity,
)<readonly [host: string]> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.DyLimitRewardActivityInfo, CmdCode.DyLimitRewardActivityUpdateBc], this.showProgress),
      [CmdCode.DyLimitRewardActivityReward]: this.updateUI,
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityType }) => {
        if (activityType === DyLimitRewardActivity) this.closeHost();
      },
    };
  }

  protected override onInitUI(): void {
    const { listType, listReward, btnReceive, btnRank } = this.ui;
    listType.selectEnable = true;
    listType.selectHandler = () => {
      this.showRewards();
      listReward.scrollTo(0);
    };
    btnReceive.clickHandler = () => this.claimAll();
    btnRank.clickHandler = () => this.showLeaders();
  }

  private get selected(): DyLimitTimeActivityVO | null {
    return this.ui.listType.selectedItem ?? null;
  }

  /** Switches to an activity with a claimable reward if the selected one has none. */
  protected override updateUI(): void {
    const { listType } = this.ui;
    const kinds = DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO();
    const waiting = kinds.findIndex(({ hasReward }) => hasReward);
    const stays = kinds[listType.selectedIndex]?.hasReward || (waiting < 0 && kinds[listType.selectedIndex]);
    if (!stays) {
      listType.array = kinds;
      listType.selectedIndex = Math.max(0, waiting);
    }
    this.showProgress();
    this.countDown();
  }

  private showProgress(): void {
    this.ui.listType.array = DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO();
    this.showRewards();
  }

  private showRewards(): void {
    const { btnReceive, listReward } = this.ui;
    listReward.array = this.selected?.rewards ?? [];
    btnReceive.gray = !this.selected?.hasReward;
  }

  private countDown(): void {
    const { lbTime } = this.ui;
    const [, end] = DyLimitTimeActivityProxy.re.getStartAndEndTime();
    if (end <= TimerUtils.serverTime) {
      this.closeHost();
      return;
    }
    const show = (left: number): void => {
      lbTime.text = Language.y173 + TimerUtils.leftTime(left, `dd${Language.p71} hh:mm:ss`);
    };
    // When the play phase ends, start a new countdown to the end of the reward phase.
    countdown(lbTime, end, show, () => this.countDown());
  }

  /** Closes the welfare view, which contains this tab, because the limited-time activities have ended. */
  private closeHost(): void {
    ViewMgr.it.popByName(this.args?.[0] ?? '');
  }

  private claimAll(): void {
    const { selected } = this;
    const { btnReceive } = this.ui;
    if (!selected) UIHelper.showTips(Language.p510);
    else if (!selected.hasReward) UIHelper.showTips(Language.p506);
    else
      void submit(btnReceive, () =>
        DyLimitTimeActivityProxy.re.sendLimitRewardActivityRewardReqMsg(selected.activityId),
      );
  }

  private showLeaders(): void {
    const { selected } = this;
    if (selected?.rankType) pushView(this.ui.btnRank, 'DyLimitTimeActivityRankDialog', [selected.rankType, selected]);
    else UIHelper.showTips(Language.p510);
  }
}
