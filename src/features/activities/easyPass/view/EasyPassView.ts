import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { compareTaskStates } from '#features/town/task/TaskRules';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { runProgress } from '#kit/effect/runProgress';
import { bindTabs } from '#kit/view/bindTabs';
import type { ExchangeOffer } from '#kit/view/exchange';
import { findProductPrice } from '#kit/view/pack';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdTaskType } from '#protocol/net';
import { EasyPassViewUI } from '#ui/easyPass/EasyPassView';
import { easyPassCtrl, PassTab } from '../badges';
import { DAILY, EasyPassProxy, WEEKLY } from '../EasyPassProxy';
import type { PassExchangeRow } from '../PassSeason';
import type { PassTask } from './showPassTask';

const SPECIAL = 1;
const { reward, task, exchange } = PassTab;

/** Main view of the season pass, with tabs for level rewards, tasks, and the exchange of tokens. */
export class EasyPassView extends activityPage(
  EasyPassViewUI,
  CmdEnumActivityType.EasyPassActivity,
  eOpenRefId.easyPass,
)<readonly [tab?: PassTab, from?: string]> {
  private tab = reward;
  private tasks = DAILY;

  protected override listens(): EventHandlers {
    const { DynamicEasyPassInfo, DynamicEasyPassTakeLevelReward, DynamicEasyPassBuyLevel } = CmdCode;
    const { DynamicEasyPassExchange, DynamicEasyPassExpChangeBc, DynamicEasyPassBuyBc } = CmdCode;
    const { DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskReward, ProductInfo, ItemBc } = CmdCode;
    return {
      ...onAny([DynamicEasyPassInfo, DynamicEasyPassTakeLevelReward, DynamicEasyPassBuyLevel], this.updateUI),
      ...onAny([DynamicEasyPassExchange, DynamicEasyPassExpChangeBc, DynamicEasyPassBuyBc], this.updateUI),
      ...onAny([DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskReward, ProductInfo], this.updateUI),
      [ItemBc]: (ids) => {
        if (ids.includes(eCURRENCY_INITIAL_TYPE.EASY_PASS_EXCHANGE)) this.updateUI();
      },
    };
  }

  protected override onInitUI(): void {
    const activity = bindActivity(this, CmdEnumActivityType.EasyPassActivity);
    if (!activity) return;
    const { ui } = this;
    const { re } = EasyPassProxy;
    ui.btnBuy.clickHandler = () => this.buy();
    ui.btnPreview.on('click', this, () => pushView(ui.btnPreview, 'EasyPassRewardPreviewView'));
    ui.btnRank.on('click', this, () => pushView(ui.btnRank, 'EasyPassRankDialog'));
    ui.btnTakeReward.clickHandler = () =>
      this.takeAll(re.hasRewardToTake(), () => re.sendDynamicEasyPassTakeLevelReward());
    ui.btnTakeTask.clickHandler = () =>
      this.takeAll(re.hasTaskRewardToTake(this.tasks), () => re.sendDynamicTaskReward(this.tasks));
    ui.txtActivityTime.text = `${Language.p44} ${formatDateRange(activity.startTime, activity.endTime)}`;
    ui.exchangeLine.untilOver(activity.awardEndTime);
    this.showSuit();
    this.bindTabs();
    void re.sendDynamicTaskInfoList();
    void re.sendDynamicEasyPassInfo();
  }

  /** Suit whose pieces are level rewards of this season. */
  private get suit() {
    return ClothingSuitRefMgr.it.getClothingSuitRefById(EasyPassProxy.re.getTypeRef()?.suitId ?? 0);
  }

  private showSuit(): void {
    const { boxModel, boxSuit } = this.ui;
    const { suit } = this;
    boxSuit.visible = suit !== null;
    if (!suit) return;
    void boxModel.suit(suit.refId);
    boxSuit.on('click', this, () => DressUtil.openDressSuitDetailView(suit.refId, 'EasyPassView'));
  }

  /** Shows how many pieces of this season's outfit the player owns, including those from earlier seasons. */
  private showOwnedCount(): void {
    const { suit } = this;
    if (!suit) return;
    const { clothingRefIds: pieces, name } = suit;
    this.ui.txtSuitName.text = `${name}  ${DressUtil.countOwned(pieces)}/${pieces.length}`;
  }

  private bindTabs(): void {
    const { listTab, tabTask, txtRefresh } = this.ui;
    const { p349, p350, p351, p359, p360 } = Language;
    bindTabs(tabTask, [DAILY, WEEKLY], {
      label: (type) => (type === DAILY ? Language.daily : Language.weekly),
      badge: (type) => easyPassCtrl.path(task, type),
      select: (type) => {
        this.tasks = type;
        txtRefresh.text = type === DAILY ? p359 : p360;
        this.showTasks();
      },
    });
    bindTabs(listTab, [reward, task, exchange], {
      label: (tab) => [p349, p350, p351][tab]!,
      badge: (tab) => easyPassCtrl.path(tab),
      first: this.args?.[0] ?? reward,
      select: (tab) => this.selectTab(tab),
    });
  }

  private selectTab(tab: PassTab): void {
    const { boxReward, boxTask, boxExchange, tabTask } = this.ui;
    this.tab = tab;
    // Select the daily tasks each time the player opens the task tab.
    if (tab === task) tabTask.selectedIndex = 0;
    for (const [index, box] of [boxReward, boxTask, boxExchange].entries()) box.visible = index === tab;
    if (tab === exchange) {
      EasyPassProxy.re.markExchangeSeen();
      easyPassCtrl.check();
    }
    this.showTab();
    if (tab === reward) this.scrollToReward();
  }

  protected override updateUI(): void {
    const { txtLevel, txtGuage, pbGuage } = this.ui;
    const { re } = EasyPassProxy;
    const needOf = (level: number): number => (level < re.getMaxLevel() ? (re.getRewardRef(level)?.needExp ?? 0) : 0);
    const now = { level: re.getLevel(), current: re.getExp() };
    runProgress(pbGuage, re.info?.activityId, now, needOf, ({ level, current }, need) => {
      txtLevel.text = `LV${level}`;
      txtGuage.text = need ? `${current}/${need}` : `${current}`;
      pbGuage.value = need ? current / need : 0;
    });
    this.showPrice();
    this.showOwnedCount();
    this.showTab();
  }

  private showPrice(): void {
    const { btnBuy, labVipExp } = this.ui;
    const { re } = EasyPassProxy;
    const offer = findProductPrice(re.getTypeRef()?.productId ?? 0);
    btnBuy.gray = re.isOver || (re.isBuyPass() && re.getLevel() >= re.getMaxLevel());
    btnBuy.label = re.isBuyPass() ? Language.p357 : `${Language.p358} ${offer?.price ?? ''}`;
    labVipExp.text = re.isBuyPass() ? '' : (offer?.vip ?? '');
  }

  private showTab(): void {
    if (this.tab === reward) this.showRewards();
    else if (this.tab === task) this.showTasks();
    else this.ui.listExchange.array = EasyPassProxy.re.getExchangeRefs().map(toExchangeOffer);
  }

  /** Lists the rewards of all levels, and previews those of the next level that is `special` in the design table. */
  private showRewards(): void {
    const { listReward, boxNextReward, btnTakeReward, itemNextReward } = this.ui;
    const rows = EasyPassProxy.re.getRewardRefs();
    const next = rows.find(({ level, special }) => level > EasyPassProxy.re.getLevel() && special === SPECIAL);
    listReward.array = rows;
    btnTakeReward.gray = !EasyPassProxy.re.hasRewardToTake();
    boxNextReward.visible = next !== undefined;
    if (next) itemNextReward.setData(next);
  }

  private scrollToReward(): void {
    const first = EasyPassProxy.re.getRewardRefs().findIndex((row) => EasyPassProxy.re.canTakeBaseReward(row));
    this.ui.listReward.scrollTo(Math.max(0, first));
  }

  private showTasks(): void {
    const { btnTakeTask, listDaily, listWeekly } = this.ui;
    const isDaily = this.tasks === DAILY;
    listDaily.visible = isDaily;
    listWeekly.visible = !isDaily;
    btnTakeTask.gray = !EasyPassProxy.re.hasTaskRewardToTake(this.tasks);
    (isDaily ? listDaily : listWeekly).array = this.tasksOf(this.tasks);
  }

  private tasksOf(type: CmdTaskType): PassTask[] {
    const { re } = EasyPassProxy;
    const rowOf = type === DAILY ? re.getDailyTaskRefById : re.getWeeklyTaskRefById;
    return re
      .getActivityTaskInfoList(type)
      .flatMap((info) => {
        const row = rowOf(info.taskRefId);
        const take = () => re.sendDynamicTaskReward(type, info.taskRefId);
        return row ? { info, row, isOver: re.isOver, gauge: this.ui.pbGuage, take } : [];
      })
      .sort((a, b) => compareTaskStates(a.info.state, b.info.state));
  }

  private takeAll(isReady: boolean, take: () => Promise<unknown>): void {
    const { btnTakeReward, btnTakeTask } = this.ui;
    if (isReady) void submit(this.tab === task ? btnTakeTask : btnTakeReward, take);
    else gameHooks.showTips(Language.Lang.l10);
  }

  private buy(): void {
    const { re } = EasyPassProxy;
    const { btnBuy } = this.ui;
    if (re.isOver) gameHooks.showTips(Language.p510);
    else if (!re.isBuyPass()) pushView(btnBuy, 'EasyPassBuyPassView', 'EasyPassView');
    else if (re.getLevel() >= re.getMaxLevel()) gameHooks.showTips(Language.p352);
    else pushView(btnBuy, 'EasyPassBuyLevelView', 'EasyPassView');
  }
}

function toExchangeOffer(row: PassExchangeRow): ExchangeOffer {
  const { re } = EasyPassProxy;
  return {
    goods: ItemUtils.design2itemList(row.reward)[0]!,
    cost: ItemUtils.design2itemList(row.cost),
    left: re.exchangesLeft(row),
    exchange: (count) => re.sendDynamicEasyPassExchange(row.sort, count),
  };
}
