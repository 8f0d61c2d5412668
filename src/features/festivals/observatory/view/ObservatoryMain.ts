/*
 * Builds the main page once and then redraws it from the activity record. `begin` applies the
 * theme, creates one cell per pass level on a vertical track and binds the buttons. `show` fills
 * these cells, sizes the progress bar and updates the feast, question and gift labels, so the
 * cells must exist before it runs. Scrolling and redrawing both lead to `onScroll`, which sets the
 * arrows and, after a short delay, their badges. While the page is open, its activity id is also
 * kept in the proxy.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { ERankActivityType } from '#features/contests/rankContest/ContestRules';
import { DyRankActivityProxy } from '#features/contests/rankContest/DyRankActivityProxy';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { trackTap } from '#kit/dialog/trackTap';
import { UIHelper } from '#kit/UIHelper';
import { bindPurchaseButton, findProductPrice, orderProduct } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { ObservatoryMainUI } from '#ui/observatory/ObservatoryMain';
import { ObservatoryProxy } from '../ObservatoryProxy';
import { ObservatoryUtils } from '../ObservatoryUtils';
import type { ObservatoryVO } from '../ObservatoryVO';
import { EObservatoryShopType } from '../tables';
import { EasyPassItem } from './item/EasyPassItem';
import { ObservatoryPage } from './ObservatoryPage';

/**
 * Vertical distance in pixels between neighbouring levels of the pass.
 */
const STEP = 94;
const MARGIN = 50;
/** Number of star tokens between the last level of the pass and the end of the progress bar. */
const ABOVE_LAST = 100;
/**
 * Used for two things: the space in pixels kept above the end of the progress bar on opening, and
 * the second argument of the arrows' scroll tween.
 */
const SIGHT = 300;
/**
 * Delay in milliseconds between a scroll or redraw and the check for arrow badges.
 */
const LOOK_MS = 500;
/** Pivots of the pass's level cells in pixels: x of paid levels, x of free levels, y of both. */
const [PAID_PIVOT, FREE_PIVOT, MIDDLE] = [-5, 105, 58];

/** Main view of an observatory: the reward pass, the suit that players can win, and buttons to other pages. */
export class ObservatoryMain extends view(ObservatoryMainUI, 0, ObservatoryPage)<string> {
  /**
   * Level cells from the highest level to the lowest. `buildTrack` fills this; `show` and the
   * badge check read it.
   */
  private cells: readonly EasyPassItem[] = [];

  protected override listens(): EventHandlers {
    const { ObservatoryFeastEnd, ObservatoryFeastOpenTips } = NotifyName;
    return {
      ...super.listens(),
      ...onAny([ObservatoryFeastEnd, ObservatoryFeastOpenTips], this.updateUI),
    };
  }

  protected override begin(record: ObservatoryVO): void {
    const { ui } = this;
    const { activityName, endTime, startTime } = record.activity;
    const { itemRefId, suitRefId } = record.refMgr.getConfigRef();
    // Shared through the proxy until `onClose` clears it.
    ObservatoryProxy.re.curActivityId = record.activityId;
    record.refMgr.setDialogueAndStage();
    this.setTitle(activityName);
    this.applyTheme(record);
    ui.lblDay.text = `${Language.p44}: ${formatDateRange(startTime, endTime)}`;
    ui.viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.viewRes1.dataSource = itemRefId;
    void ui.boxFemale.suit(suitRefId);
    this.buildTrack(record);
    this.bindButtons(record);
  }

  protected override onClose(): void {
    super.onClose();
    // Clear the id only if it is still this page's own: another page may have set a different one
    // since.
    if (ObservatoryProxy.re.curActivityId === this.args) ObservatoryProxy.re.curActivityId = null;
  }

  private applyTheme({ refMgr }: ObservatoryVO): void {
    const { btnRank, btnWelfare, imgMainBg, imgPanel, lblDay } = this.ui;
    const { title, type } = refMgr.getConfigRef();
    for (const picture of [imgMainBg, imgPanel]) ObservatoryUtils.setViewSkin(type, picture);
    btnWelfare.lbWord.text = StringUtil.format(Language.m115, title);
    ObservatoryUtils.setLabelColor1(type, btnWelfare.lbWord);
    ObservatoryUtils.setLabelColor2(type, btnRank.lbWord);
    ObservatoryUtils.setLabelColor4(type, lblDay);
  }

  private bindButtons(record: ObservatoryVO): void {
    const { ui } = this;
    const { activityId, badge, isSociable, refMgr } = record;
    const { productId, suitRefId } = refMgr.getConfigRef();
    const doors = [
      [ui.btnWelfare, 'ObservatoryWelfare'],
      [ui.btnBuilding, 'ObservatoryBuilding'],
      [ui.btnAstrology, 'AstrologyMain'],
      [ui.btnSeek, 'ObservatorySeek'],
      [ui.btnGift, 'ObservatoryGift'],
      [ui.btnMore, 'ObservatoryShop'],
    ] as const;
    for (const [button, name] of doors)
      button.clickHandler = whilePlaying(record, () => pushView(button, name, activityId));
    // Activities that are not sociable have neither a ranking nor feasts, so both buttons go
    // together.
    ui.btnRank.visible = ui.btnBuilding.visible = isSociable;
    // Not wrapped in `whilePlaying`, unlike the pages above.
    ui.btnRank.clickHandler = () => this.openRank();
    ui.btnPreview.clickHandler = () => {
      trackTap(ui.btnPreview, 'DressSuitUpgradeView');
      DressUtil.openDressSuitDetailView(suitRefId, this.mediatorName);
    };
    ui.btnTips.clickHandler = () => UIHelper.showSysDescView(0, Markup.ours(record.activity.buttonIcon3));
    const sale = { product: productId };
    bindPurchaseButton(ui.btnBuy, sale, { label: (price) => price + Language.p39 });
    // Keep this after `bindPurchaseButton`: it sets the handler again, this time wrapped in
    // `whilePlaying`.
    ui.btnBuy.clickHandler = whilePlaying(record, () => orderProduct(ui.btnBuy, sale));
    const parts: readonly (readonly [Node, string])[] = [
      [ui.btnWelfare, 'Welfare'],
      [ui.btnRank, 'Rank'],
      [ui.btnBuilding, 'Building'],
      [ui.btnAstrology, 'Astrology'],
      [ui.btnSeek, 'Seek'],
      [ui.btnMore, 'Shop'],
    ];
    // A badge root "x" gives "x.Welfare", "x.Rank" and so on, so the names here must match those
    // of the badge tree.
    for (const [button, part] of parts) RPMgr.setNode(button, `${badge}.${part}`);
  }

  private openRank(): void {
    // There may be no such contest; the tap then shows a tip instead of opening the dialog.
    const contest = DyRankActivityProxy.re.getDyRankActivityVOByType(ERankActivityType.type24);
    if (contest) pushView(this.ui.btnRank, 'DyRankActivityDetailDialog', [contest]);
    else gameHooks.showTips(Language.m117);
  }

  private buildTrack({ refMgr }: ObservatoryVO): void {
    const { arrowBottom, arrowTop, box, boxProg, panel } = this.ui;
    const levels = refMgr.getEasyPassRefs();
    // Ten levels give 94 * 10 + 50 = 990 pixels. The first level then sits at y = 896 and the
    // tenth at y = 50, so the pass runs from bottom to top.
    const height = STEP * levels.length + MARGIN;
    box.height = height;
    this.cells = levels
      .map((row, i) => {
        // Both kinds of cell are placed on the centre line of the bar, and the pivot moves them to
        // its sides. A pivot of -5 starts the cell 5 pixels right of the line; 105 starts it 105
        // pixels to the left.
        const pivot = row.active ? PAID_PIVOT : FREE_PIVOT;
        const cell = new EasyPassItem();
        // `show` finds the level of a cell by this name, so both places must build it in the same
        // way.
        cell.name = `EasyPassItem${row.level}`;
        cell.pivotX = pivot;
        cell.pivotY = MIDDLE;
        cell.setPosProg(pivot, MIDDLE);
        return cell.pos(boxProg.x + boxProg.width / 2, height - STEP * (i + 1));
      })
      .reverse();
    for (const cell of this.cells) box.addChild(cell);
    const bar = panel.vScrollBar;
    bar.on('change', this, () => this.onScroll());
    for (const [arrow, way] of [
      [arrowTop, -1],
      [arrowBottom, 1],
    ] as const)
      arrow.clickHandler = () => bar.tweenTo(bar.value + way * panel.height, SIGHT);
    // The bar's height is set in `show`, so it is read some frames later. With a track of 990
    // pixels and a bar of 400, the panel scrolls to 990 - 400 - 300 = 290.
    clock.frameOnce(3, this, () => {
      panel.scrollTo(0, height - this.ui.imgProg.height - SIGHT);
      // Update the arrows here, too: `scrollTo` triggers no `change` event if the scroll position stays the same.
      this.onScroll();
    });
  }

  private onScroll(): void {
    const { arrowBottom, arrowTop, panel } = this.ui;
    const { max, value } = panel.vScrollBar;
    // Each arrow is shown only while there is something left to scroll to on its side.
    arrowTop.visible = value > 0;
    arrowBottom.visible = value < max;
    clock.once(LOOK_MS, this, this.updateArrowBadges);
  }

  /** Shows a badge on the up or down arrow if pass rewards above or below the visible part can be claimed. */
  private updateArrowBadges(): void {
    const { arrowBottom, arrowTop, panel } = this.ui;
    const top = panel.vScrollBar.value;
    // Compares the y of each claimable cell with the visible range. With a scroll value of 290 and
    // a panel height of 600, a cell at y = 896 lies below 890 and marks the bottom arrow; one at y
    // = 802 is in view and marks none.
    const waiting = this.cells.filter(({ isReady }) => isReady);
    RPMgr.setIcon(
      waiting.some(({ y }) => y < top),
      arrowTop,
    );
    RPMgr.setIcon(
      waiting.some(({ y }) => y > top + panel.height),
      arrowBottom,
    );
  }

  protected override show(record: ObservatoryVO): void {
    const { box, btnAstrology, btnBuilding, btnBuy, btnGift, btnMore, btnSeek, btnWelfare } = this.ui;
    const { imgProg, lblActive } = this.ui;
    const levels = record.refMgr.getEasyPassRefs();
    // If the last level needs 900 stars, the full bar stands for 1000, so 450 stars fill 45% of
    // the track. Without levels the divisor is still 100, not 0.
    const top = (levels.at(-1)?.needExp ?? 0) + ABOVE_LAST;
    // Capped at 1 so that the bar cannot grow beyond the track.
    imgProg.height = Math.min(1, record.stars / top) * box.height;
    // Matched by name, not by index, because the cells are in reverse order of the levels.
    for (const cell of this.cells) cell.dataSource = levels.find(({ level }) => cell.name === `EasyPassItem${level}`);
    lblActive.visible = record.easyPassActive;
    btnBuy.visible = !record.easyPassActive;
    // Only changes the look; whether a tap still works is up to the click handlers.
    for (const door of [btnAstrology, btnBuilding, btnBuy, btnGift, btnMore, btnSeek, btnWelfare])
      door.gray = record.activity.isOver;
    // New data can make rewards claimable without any scrolling, so the badges need a fresh check.
    this.onScroll();
    this.showFeasts(record);
    this.showGift(record);
  }

  private showFeasts(record: ObservatoryVO): void {
    const { boxBuilding, lblAstrology, lblNum, lblOpen } = this.ui;
    lblNum.text = `${record.getFeastVOs(true).length}`;
    lblOpen.visible = record.isActivity() && ObservatoryProxy.re.isCanOpenFeast(record);
    // The two share one place: either the hint that a feast can be held or the box with the number
    // of feasts.
    boxBuilding.visible = !lblOpen.visible;
    lblAstrology.text = StringUtil.format(Language.questionsLeft, Math.max(0, record.astrologyCount));
  }

  private showGift({ refMgr, shopInfos }: ObservatoryVO): void {
    const { btnGift, btnGift1, lblTimer } = this.ui;
    const [pack] = refMgr.getShopRefsByType(EObservatoryShopType.Gift);
    btnGift.visible = pack !== undefined;
    if (!pack) return;
    const left = Math.max(0, pack.count - shopInfos.of(pack.refId));
    // The price may not be known; the label is empty then.
    btnGift1.text = findProductPrice(pack.productId)?.price ?? '';
    btnGift1.gray = left === 0;
    lblTimer.text = StringUtil.format(Language.giftLeft, left);
  }
}
