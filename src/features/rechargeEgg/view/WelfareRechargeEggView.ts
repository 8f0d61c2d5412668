import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { daysOf } from '#kit/activity/daysOf';
import { UIHelper } from '#kit/UIHelper';
import { askPrice } from '#kit/view/ask';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { WelfareRechargeEggViewUI } from '#ui/welfare/rechargeEgg/WelfareRechargeEggView';
import type { DynamicActivityVO } from '../../activity/DynamicActivityVO';
import { activityView } from '../../activity/view/activityView';
import { DyRechargeEggProxy } from '../DyRechargeEggProxy';
import { bonusOf, RechargeEggState } from '../RechargeEggRules';
import { rechargeEggCostRef } from '../tables';
import { EggLog } from './EggLog';

const { rechargeEgg } = CmdEnumActivityType;
const { notLottery, isLottery, isRecharge } = RechargeEggState;

/** A nest of eggs: one is drawn, the next payment brings more by its rate, and the rest is taken here. */
export class WelfareRechargeEggView extends activityPage(
  WelfareRechargeEggViewUI,
  rechargeEgg,
  eOpenRefId.rechargeEgg,
) {
  private _activityVO: DynamicActivityVO | null = null;
  private log!: EggLog;

  protected override listens(): Listens {
    const { DyRechargeEggInfo, DyRechargeEggLotteryBc } = CmdCode;
    const { DyRechargeEggChange, DyRechargeEggLottery, DyRechargeEggTake, DyRechargeEggRechargeBc } = CmdCode;
    return {
      ...on([DyRechargeEggChange, DyRechargeEggLottery, DyRechargeEggTake, DyRechargeEggRechargeBc], this.refresh),
      [DyRechargeEggInfo]: ({ lotteryLog }) => {
        this.log.fill(lotteryLog);
        this.ui.lbNoLog.visible = lotteryLog.length === 0;
        this.refresh();
      },
      [DyRechargeEggLotteryBc]: ({ log }) => {
        if (log) this.log.add(log);
        this.ui.lbNoLog.visible = false;
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.log = new EggLog(ui.boxLog, ui.panelLog);
    ui.boxContent.visible = false;
    const activity = activityView(this, rechargeEgg);
    if (!activity) return;
    this._activityVO = activity;
    ui.titleName.text = activity.activityName;
    ui.txtActivityTime.text = `${Language.p44}:${daysOf(activity.openTime, activity.closeTime)}`;
    ui.btnAction.clickHandler = () => this.act();
    ui.btnChange.clickHandler = () => void this.change();
    void DyRechargeEggProxy.re.requestRechargeEggInfo(activity.activityId);
  }

  private refresh(): void {
    const { ui } = this;
    const { re } = DyRechargeEggProxy;
    const { curBallId, curBallIds, lotteryCount, rewardNum, state } = re.info;
    const balls = [ui.viewBall0, ui.viewBall1, ui.viewBall2, ui.viewBall3, ui.viewBall4];
    balls.push(ui.viewBall5, ui.viewBall6, ui.viewBall7, ui.viewBall8, ui.viewBall9);
    for (const [index, ball] of balls.entries()) {
      const egg = re.eggOf(curBallIds[index] ?? 0);
      ball.visible = egg !== undefined;
      if (egg) ball.setData(egg);
    }
    const drawn = re.eggOf(curBallId);
    ui.boxContent.visible = true;
    ui.viewCurBall.visible = drawn !== undefined;
    ui.imgNoBall.visible = !drawn;
    if (drawn) ui.viewCurBall.setData(drawn);
    ui.txtEggNum.text = StringUtil.format(Language.p840, Number(this._activityVO?.extend ?? 0) - lotteryCount);
    ui.txtLottery.visible = state === notLottery;
    ui.boxRecharge.visible = state === isLottery;
    ui.boxReward.visible = state === isRecharge;
    ui.txtRewardNum.text = `${bonusOf(rewardNum, drawn?.rate ?? 0)}`;
    ui.btnAction.gray = this.isEmpty;
    RPMgr.setIcon(state === isRecharge || (state === notLottery && !this.isEmpty), ui.btnAction);
    this.showChanges();
  }

  /** No egg is left to draw. */
  private get isEmpty(): boolean {
    const { curBallIds, state } = DyRechargeEggProxy.re.info;
    return state === notLottery && curBallIds.every((id) => id === 0);
  }

  /** What the next nest costs; nothing when there is none. */
  private get nextCost(): string | undefined {
    return DyRechargeEggProxy.re.getRef(rechargeEggCostRef)[DyRechargeEggProxy.re.info.changeCount]?.cost;
  }

  private showChanges(): void {
    const { boxChange, btnChange, txtChangePrice, txtFreeChange, txtNoChange } = this.ui;
    const { nextCost } = this;
    const { changeCount, state } = DyRechargeEggProxy.re.info;
    const free = DyRechargeEggProxy.re.getRef(rechargeEggCostRef).filter(({ cost }) => !cost).length;
    txtFreeChange.visible = nextCost === '';
    txtFreeChange.text = `${Language.p841}:${free - changeCount}`;
    boxChange.visible = !!nextCost;
    txtChangePrice.text = `${ItemUtils.design2itemList(nextCost)[0]?.count ?? 0}`;
    txtNoChange.visible = nextCost === undefined;
    // A new nest would take away what she has paid for.
    btnChange.disabled = nextCost === undefined || state === isRecharge;
  }

  private act(): void {
    const { btnAction } = this.ui;
    const { re } = DyRechargeEggProxy;
    if (this.isEmpty) gameHooks.showTips(this.whyEmpty);
    else if (re.info.state === notLottery) void ask(btnAction, () => re.requestRechargeEggLottery());
    else if (re.info.state === isLottery) UIHelper.showRechargeDiamondView(eOpenRefId.diamondsRecharge);
    else void ask(btnAction, () => re.requestRechargeEggTake());
  }

  private get whyEmpty(): string {
    if (this.nextCost !== undefined) return Language.y188;
    return this._activityVO!.closeTime - TimerUtils.serverTime > Day ? Language.y189 : Language.y190;
  }

  private async change(): Promise<void> {
    const cost = ItemUtils.design2itemList(this.nextCost);
    if (await askPrice(cost, StringUtil.format(Language.p842, cost[0]?.count ?? 0)))
      await ask(this.ui.btnChange, () => DyRechargeEggProxy.re.requestRechargeEggChange());
  }

  protected override onClose(): void {
    void DyRechargeEggProxy.re.requestRechargeEggExit();
  }
}
