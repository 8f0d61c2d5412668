import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { showCurrencies } from '#features/goods/shop/view/parts';
import { showSuitPreview } from '#features/outfitEvents/clothingActivity/showSuitPreview';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { host } from '#framework/config/host';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eBackgroundMusic } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { confirmDraw } from '#kit/dialog/PetLotteryConfirmView';
import { trackRequest } from '#kit/dialog/trackTap';
import { MusicManager } from '#kit/sound/MusicManager';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DynamicLotteryTimes } from '#protocol/net';
import { LimitLotteryViewUI } from '#ui/limitLottery/LimitLotteryView';
import { limitLotteryCtrl } from '../badges';
import { drawLottery } from '../drawLottery';
import { type LimitLottery, LimitLotteryProxy, ribbonIdOf } from '../LimitLotteryProxy';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the player repeats a draw in the clothes lottery. The value is the number of prizes to draw. */
    [NotifyName.LimitLottery_Draw]: 1 | 10;
  }
}

const SUIT_MS = 6000;
const FAINT = 0.45;
const { ONE_TIMES, TEN_TIMES } = DynamicLotteryTimes;

/** Main view of the clothes lottery. A figure presents the lottery's limited-time suits in turn. */
export class LimitLotteryView extends view(LimitLotteryViewUI, eOpenRefId.LimitLottery, ActivityRecordPage) {
  protected readonly records = LimitLotteryProxy.re.records;
  private page: LotteryPage | null = null;
  private suits: readonly number[] = [];
  private shown = 0;
  /** Whether the activity's tables set a fixed background. Otherwise, the background matches the displayed suit. */
  private hasOwnGround = false;
  /** True while a draw is repeated: the player needn't swipe over the screen again. */
  private isAgain = false;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      ...onAny([CmdCode.ItemBc], this.updateUI),
      [NotifyName.LimitLottery_Draw]: async (times) => {
        this.isAgain = true;
        await this.page?.draw(times);
        this.isAgain = false;
      },
    };
  }

  protected override begin(record: LimitLottery): void {
    const { ui } = this;
    const { activityName } = record.activity;
    const [{ imageBg = '', islimit = [], lotteryItem = 0 } = {}] = record.config;
    this.suits = islimit;
    this.setTitle(activityName);
    showCurrencies(ui, [eCURRENCY_INITIAL_TYPE.DIAMONDS, lotteryItem, ribbonIdOf(record)]);
    this.hasOwnGround = imageBg !== '';
    if (imageBg) ui.imgGround.skin = PathUtil.getBgJpg(imageBg);
    this.page = bindLotteryPage(ui, {
      cost: (times) => LimitLotteryProxy.re.costOf(record, times),
      isFree: () => LimitLotteryProxy.re.isFree(record),
      closed: () => (record.activity.isOver ? Language.p510 : ''),
      // Wait for the server's data before the player can pay: the next draw may be free.
      allows: (times) =>
        record.isKnown && ItemUtils.checkAndShowConsumeEnough(LimitLotteryProxy.re.costOf(record, times)),
      send: (times) => this.draw(record, times),
      ended: () => this.updateUI(),
      ...(!host.isMiniGame && {
        skip: { get: UserLocalStore.getSkipLimitLottyAni, set: UserLocalStore.setSkipLimitLottyAni },
      }),
    });
    ui.btnWishRing.clickHandler = () => pushView(ui.btnWishRing, 'LimitLotteryActivityTaskDialog');
    ui.btnExchangeShop.clickHandler = () => pushView(ui.btnExchangeShop, 'LimitLotteryActivityExchangeDialog');
    ui.btnLimitPreview.clickHandler = () => pushView(ui.btnLimitPreview, 'LimitLotteryPreviewViewDialog');
    ui.btnSee.clickHandler = () => showSuitPreview(ui.btnSee, this.suits[this.shown]!, ui.imgGround, this.hasOwnGround);
    ui.imgSure.on('click', this, () => DressUtil.openDressSuitDetailView(this.suits[this.shown]!, this.mediatorName));
    for (const [place, dot] of [ui.imgSelect0, ui.imgSelect1].entries()) {
      dot.visible = this.suits.length > place && this.suits.length > 1;
      dot.on('click', this, () => this.showSuit(place));
    }
    RPMgr.setNode(ui.btnWishRing, limitLotteryCtrl.path('Gain'));
    MusicManager.ins().playMusicById(eBackgroundMusic.WishTree);
    this.showSuit(0);
    ui.timerLoop(SUIT_MS, () => this.showSuit((this.shown + 1) % this.suits.length));
  }

  protected override onClose(): void {
    super.onClose();
    // Stop only the music that this view has started. Without a running lottery, it has started none.
    if (this.page) MusicManager.ins().stopMusic();
  }

  protected override show(): void {
    this.page?.refresh();
    this.showOwnedCount();
  }

  private showSuit(place: number): void {
    const { figure, imgSelect0, imgSelect1 } = this.ui;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(this.suits[place] ?? 0);
    if (!suit) return;
    this.shown = place;
    void figure.wear(suit.clothingRefIds);
    if (!this.hasOwnGround) this.setFemaleBg(suit.clothingRefIds);
    for (const [i, dot] of [imgSelect0, imgSelect1].entries()) dot.alpha = i === place ? 1 : FAINT;
    this.showOwnedCount();
  }

  private showOwnedCount(): void {
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(this.suits[this.shown] ?? 0);
    if (!suit) return;
    const owned = DressUtil.countOwned(suit.clothingRefIds);
    this.ui.viewStar.showStars(suit.star);
    this.ui.labSuitName.text = `${suit.name}  ${owned}/${suit.clothingRefIds.length}`;
  }

  /**
   * Draws after a confirmation. Returns an empty list, so that `bindLotteryPage` shows no reward popup: `drawLottery`
   * queues its own dialogs with the prizes.
   */
  private async draw(record: LimitLottery, times: number): Promise<readonly ItemVO[]> {
    const { re } = LimitLotteryProxy;
    const { btnOne, btnTen } = this.ui;
    const isFree = times === 1 && re.isFree(record);
    trackRequest(times > 1 ? btnTen : btnOne, CmdCode.LimitLottery);
    const question = StringUtil.format(Language.toDraw, times);
    if (!isFree && !(await confirmDraw(re.costOf(record, times), question))) return [];
    const isQuick = this.isAgain || host.isMiniGame || UserLocalStore.getSkipLimitLottyAni();
    const kind = times > 1 ? TEN_TIMES : ONE_TIMES;
    await drawLottery(record.activity.activityId, kind, isQuick ? undefined : this.ui.boxDraw.drawFor);
    return [];
  }
}
