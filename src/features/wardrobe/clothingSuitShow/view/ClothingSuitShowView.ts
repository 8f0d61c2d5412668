import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { openShopViewById } from '#features/goods/shop/ways';
import { Day, Minute } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowViewUI } from '#ui/clothingSuitShow/ClothingSuitShowView';
import { fashionShowCtrl } from '../badges';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';
import { ClothingSuitShowConfigRefMgr, ClothingSuitShowRefMgr } from '../SuitShowRefs';
import { accrueIncome, bonusIncome, incomeRate, type SuitShowTheme, themeIncome } from '../SuitShowRules';
import type { ClothingSuitShowPicItem } from './item/ClothingSuitShowPicItem';
import { showSeats } from './showSeats';

const {
  ClothingSuitShowInfo,
  ClothingSuitShowPutOn,
  ClothingSuitShowPutOff,
  ClothingSuitShowOneKeyPutOn,
  ClothingSuitShowGainReward,
  ClothingSuitShowGlobalInfoChangeBc,
} = CmdCode;
const UPDATE_EVENTS = [
  ClothingSuitShowInfo,
  ClothingSuitShowPutOn,
  ClothingSuitShowPutOff,
  ClothingSuitShowOneKeyPutOn,
  ClothingSuitShowGainReward,
  ClothingSuitShowGlobalInfoChangeBc,
] as const;

/** Ring that fills up until the income reaches its limit. Angles in degrees (-90 is the top), radius in pixels. */
const RING = { from: -90, whole: 360, radius: 60 };

/** Main view of the suit show: the suits on display for each theme, and the income that they earn. */
export class ClothingSuitShowView extends view(ClothingSuitShowViewUI, eOpenRefId.fashionShow) {
  private readonly themes = ClothingSuitShowRefMgr.it.getRefs();
  /** Theme that the player has selected. By default, the running theme. */
  private chosen: SuitShowTheme | null = null;
  private lastRunning: SuitShowTheme | null = null;

  private get show() {
    return ClothingSuitShowProxy.re.getClothingSuitShowBO();
  }

  protected override listens(): EventHandlers {
    return onAny(UPDATE_EVENTS, this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = ClothingSuitShowProxy;
    const { Clothing_Suit_Battle, Clothing_Suit_Reward, Clothing_Suit_Borrow } = RPPath;
    ui.boxMain.clickHandler = () => submit(ui.boxMain, re.sendCmdClothingSuitShowGainRewardReqMsg);
    ui.btnGointobattle.clickHandler = () => {
      const type = this.chosen?.clothingSuitShowRefId;
      if (type) void submit(ui.btnGointobattle, () => re.sendCmdClothingSuitShowOneKeyPutOnReqMsg(type));
    };
    ui.boxRank.clickHandler = () => pushView(ui.boxRank, 'ClothingSuitShowRankDialog');
    ui.boxAssist.clickHandler = () => pushView(ui.boxAssist, 'ClothingSuitShowHelpDialog');
    ui.boxShop.clickHandler = () => openShopViewById(eShopId.FashionShowShop, ui.boxShop);
    ui.boxShop.visible = !gameHooks.hideRecharge();
    RPMgr.setNode(ui.imgMainBg, fashionShowCtrl.path(Clothing_Suit_Reward));
    RPMgr.setNode(ui.boxAssist, fashionShowCtrl.path(Clothing_Suit_Borrow));
    ui.list.renderHandler = (cell: ClothingSuitShowPicItem, index: number) => {
      const path = fashionShowCtrl.path(Clothing_Suit_Battle, this.themes[index]!.clothingSuitShowRefId);
      // A hidden cell of the list may still be bound to this theme's badge: unbind the badge first.
      RPMgr.removeNode(path, false);
      RPMgr.setNode(cell, path);
    };
    ui.list.selectEnable = true;
    ui.list.selectHandler = (index: number) => this.choose(this.themes[index] ?? null);
    void re.sendClothingSuitShowInfoReqMsg();
  }

  protected override updateUI(): void {
    const { list } = this.ui;
    const running = this.show.getCurClothingSuitShowRef();
    list.array = this.themes;
    if (!running) return;
    this.showEarnings(running);
    const isNext = this.chosen === this.lastRunning && running !== this.lastRunning;
    this.lastRunning = running;
    if (this.chosen && !isNext) this.choose(this.chosen);
    else {
      list.selectedIndex = this.themes.indexOf(running);
      list.scrollTo(list.selectedIndex);
    }
  }

  private choose(theme: SuitShowTheme | null): void {
    const running = this.show.getCurClothingSuitShowRef();
    if (!theme || !running) return;
    const { ui, show } = this;
    this.chosen = theme;
    const isRunning = theme === running;
    ui.timeLine.visible = ui.boxOpen.visible = isRunning;
    ui.labNotOpen.visible = !isRunning;
    const id = theme.clothingSuitShowRefId;
    RPMgr.setNode(ui.btnGointobattle, fashionShowCtrl.path(RPPath.Clothing_Suit_Battle, id, RPPathMgr.ComBtn));
    void showSeats(ui, theme, (seat) => show.getCmdClothingSuitShowSeatInfo(id, seat)).then(() => this.playIncome());
  }

  /**
   * Animates the income above the suits on display, but only if the running theme is selected: other themes earn no
   * income.
   */
  private playIncome(): void {
    const { v1, v2, v3 } = this.ui;
    if (v1.destroyed || this.chosen !== this.show.getCurClothingSuitShowRef()) return;
    for (const seat of [v1, v2, v3]) seat.earn();
  }

  /**
   * Shows the uncollected income and updates it each minute. The income is always that of the running theme, even if
   * another theme is selected.
   */
  private showEarnings(running: SuitShowTheme): void {
    const { ui, show } = this;
    const bonus = show.bonusOn(running);
    ui.labProfit.text = `${themeIncome(running).count}+`;
    ui.labMinute.text = bonusIncome(running, bonus);
    const lasts = (ClothingSuitShowConfigRefMgr.it.getConfig()?.cycleDay ?? 0) * Day;
    ui.timeLine.until(longToNumber(show.globalInfo?.startTime) + lasts);

    const limit = ClothingSuitShowProxy.re.mostMinutes;
    const counted = { minutes: show.getAccRewardTime(), count: show.getReward() };
    const now = TimerUtils.serverTime;
    const since = now - (now % Minute);
    let shown = counted.minutes;
    countdown(ui.lbCount, show.getCalculatedTime() + limit * Minute, (left) => {
      const passed = Math.floor((TimerUtils.serverTime - since) / Minute);
      const { minutes, count } = accrueIncome(counted, passed, incomeRate(running, bonus), limit);
      if (minutes > shown) this.playIncome();
      shown = minutes;
      ui.lbCount.text = count;
      const isFull = minutes >= limit;
      ui.lbTime.text = TimerUtils.leftTime(isFull ? 0 : left, 'hh:mm:ss');
      ui.lbFull.text = isFull ? Language.showFull : Language.showFullIn;
      DisplayUtils.setCircleMask(ui.imgGuage, minutes / limit, RING.from, RING.whole, RING.radius);
    });
  }

  /** Also closes the dialog with the collected income, which belongs to this view. */
  protected override onClose(): void {
    ViewMgr.it.popByName('ItemRewardDialog');
  }
}
