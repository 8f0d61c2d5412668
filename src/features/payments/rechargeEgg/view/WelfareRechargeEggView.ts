import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WelfareRechargeEggViewUI } from '#ui/rechargeEgg/WelfareRechargeEggView';
import { DyRechargeEggProxy, type EggNest } from '../DyRechargeEggProxy';
import { canDrawEgg, eggBonus, eggDrawsLeft, RechargeEggState } from '../RechargeEggRules';
import { EggLog } from './EggLog';

const { notLottery, isLottery, isRecharge } = RechargeEggState;

/** Whether the player can't draw any more eggs from this nest. */
const isNestEmpty = (nest: EggNest): boolean => nest.state === notLottery && !canDrawEgg(nest, nest.activity.extend);

/** Price of the next nest: empty if the nest is free, undefined if the player can't get another nest. */
const nextCost = ({ changeCount, changes }: EggNest): string | undefined => changes[changeCount]?.cost;

/** View of the egg activity: the player draws an egg from a nest, makes a payment, and claims the bonus. */
export class WelfareRechargeEggView extends view(WelfareRechargeEggViewUI, eOpenRefId.rechargeEgg, ActivityRecordPage) {
  protected readonly records = DyRechargeEggProxy.re.records;
  private log!: EggLog;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.DyRechargeEggInfo]: ({ lotteryLog }) => {
        this.log.fill(lotteryLog);
        this.ui.lbNoLog.visible = lotteryLog.length === 0;
      },
      [CmdCode.DyRechargeEggLotteryBc]: ({ log }) => {
        if (log) this.log.add(log);
        this.ui.lbNoLog.visible = false;
      },
    };
  }

  protected override begin({ activity }: EggNest): void {
    const { ui } = this;
    this.log = new EggLog(ui.boxLog, ui.panelLog);
    for (const part of [ui.boxContent, ui.lbNoLog, ui.btnAction, ui.btnChange, ui.boxChange, ui.txtNoChange])
      part.visible = false;
    ui.titleName.text = activity.activityName;
    ui.txtActivityTime.text = `${Language.p44}:${formatDateRange(activity.openTime, activity.closeTime)}`;
    void DyRechargeEggProxy.re.requestRechargeEggInfo(activity.activityId);
  }

  protected show(nest: EggNest): void {
    const { ui } = this;
    const { re } = DyRechargeEggProxy;
    const { activity, curBallId, curBallIds, rewardNum, state } = nest;
    const balls = [ui.viewBall0, ui.viewBall1, ui.viewBall2, ui.viewBall3, ui.viewBall4];
    balls.push(ui.viewBall5, ui.viewBall6, ui.viewBall7, ui.viewBall8, ui.viewBall9);
    for (const [index, ball] of balls.entries()) {
      const egg = re.eggOf(curBallIds[index] ?? 0);
      ball.visible = egg !== undefined;
      if (egg) ball.setData(egg);
    }
    const drawn = re.eggOf(curBallId);
    for (const part of [ui.boxContent, ui.btnAction, ui.btnChange]) part.visible = true;
    ui.viewCurBall.visible = drawn !== undefined;
    ui.imgNoBall.visible = !drawn;
    if (drawn) ui.viewCurBall.setData(drawn);
    ui.txtEggNum.text = StringUtil.format(Language.p840, eggDrawsLeft(nest, activity.extend));
    ui.txtLottery.visible = state === notLottery;
    ui.boxRecharge.visible = state === isLottery;
    ui.boxReward.visible = state === isRecharge;
    ui.txtRewardNum.text = `${drawn ? eggBonus(rewardNum, drawn.rate) : 0}`;
    ui.btnAction.gray = isNestEmpty(nest);
    ui.btnAction.clickHandler = () => this.act(nest);
    RPMgr.setIcon(state === isRecharge || (state === notLottery && !isNestEmpty(nest)), ui.btnAction);
    this.showChanges(nest);
  }

  private showChanges(nest: EggNest): void {
    const { boxChange, btnChange, txtChangePrice, txtFreeChange, txtNoChange } = this.ui;
    const { changeCount, changes, state } = nest;
    const cost = nextCost(nest);
    const free = changes.filter((change) => !change.cost).length;
    txtFreeChange.visible = cost === '';
    txtFreeChange.text = `${Language.p841}:${free - changeCount}`;
    boxChange.visible = !!cost;
    txtChangePrice.text = `${ItemUtils.design2itemList(cost)[0]?.count ?? 0}`;
    txtNoChange.visible = cost === undefined;
    // A new nest would discard the bonus, so the player must claim the bonus first.
    btnChange.disabled = cost === undefined || state === isRecharge;
    btnChange.clickHandler = () => void this.change(nest);
  }

  private act(nest: EggNest): void {
    const { btnAction } = this.ui;
    const { re } = DyRechargeEggProxy;
    if (isNestEmpty(nest)) gameHooks.showTips(emptyNestText(nest));
    else if (nest.state === notLottery) void submit(btnAction, () => re.requestRechargeEggLottery());
    else if (nest.state === isLottery) UIHelper.showRechargeDiamondView(eOpenRefId.diamondsRecharge);
    else void submit(btnAction, () => re.requestRechargeEggTake());
  }

  private async change(nest: EggNest): Promise<void> {
    const cost = ItemUtils.design2itemList(nextCost(nest));
    if (await confirmCost(cost, StringUtil.format(Language.p842, cost[0]?.count ?? 0)))
      await submit(this.ui.btnChange, () => DyRechargeEggProxy.re.requestRechargeEggChange());
  }

  protected override onClose(): void {
    void DyRechargeEggProxy.re.requestRechargeEggExit();
  }
}

function emptyNestText(nest: EggNest): string {
  if (nextCost(nest) !== undefined) return Language.y188;
  return nest.activity.closeTime - TimerUtils.serverTime > Day ? Language.y189 : Language.y190;
}
