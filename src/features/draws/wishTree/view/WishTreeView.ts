import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PoolInfoRef } from '#data/ref/tables/CommonRefs';
import { openShopViewById } from '#features/goods/shop/ways';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { GuideMgr } from '#features/town/guide/GuideMgr';
import { host } from '#framework/config/host';
import { WishType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId } from '#framework/enums/shops';
import { eBackgroundMusic } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { confirmPoolDraw } from '#kit/dialog/PetLotteryConfirmView';
import { trackRequest } from '#kit/dialog/trackTap';
import { lotteryCostItems } from '#kit/item/getLotteryCost';
import { MusicManager } from '#kit/sound/MusicManager';
import { bindPager } from '#kit/view/bindPager';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WishTreeCostType } from '#protocol/net';
import { WishTreeViewUI } from '#ui/wishTree/WishTreeView';
import { wishTreeBadges } from '../badges';
import { suitsInPool } from '../suitsAmong';
import { WishTreeProxy } from '../WishTreeProxy';
import { WishTreeUtils } from '../WishTreeUtils';
import { wish } from '../wish';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /**
     * Repeats a draw from the same pool, without a confirmation. Sent by the dialog that lists the prizes and shows the
     * cost.
     */
    [NotifyName.Wish_Draw]: readonly [kind: WishTreeCostType, pool: PoolInfoRef];
  }
}

const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;
const { DIAMAND, SILVER } = WishType;
/**
 * Minimum length of a swipe that changes the page, in pixels. Longer than usual, because the player also swipes to
 * start a draw.
 */
const MIN_SWIPE = 100;
const GROUNDS: Readonly<Record<number, string>> = {
  [DIAMAND]: 'ui/bg/wishingtree_bg_01.jpg',
  [SILVER]: 'ui/bg/wishingtree_bg_00.jpg',
};
const ODDS: Readonly<Record<number, number>> = {
  [DIAMAND]: eSystemType.probability160,
  [SILVER]: eSystemType.probability161,
};

/** Wish tree, a lottery for clothes. Each pool has its own page: one in daylight, one in moonlight. */
export class WishTreeView extends view(WishTreeViewUI, eOpenRefId.wishTree)<
  readonly [type?: WishType, from?: string] | undefined
> {
  private pool!: PoolInfoRef;
  private page!: LotteryPage;
  private pages!: { go(pool: PoolInfoRef): void };
  private isConfirmed = false;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.WishTreeInfo, CmdCode.WishTree, CmdCode.ItemBc, CmdCode.PlayerBc], this.refresh),
      [NotifyName.Wish_Draw]: async ([kind, pool]) => {
        if (pool !== this.pool) this.pages.go(pool);
        this.isConfirmed = true;
        await this.page.draw(kind === TenSummon ? 10 : 1);
        this.isConfirmed = false;
      },
      // Draws for free, as a reward for watching a video. No feature sends this event yet.
      [NotifyName.AD_WISH]: () => submit(this.ui.btnOne, () => wish(this.pool.refId, FreeSummon)),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const pools = WishTreeUtils.getPoolRefs();
    this.pool = pools[0]!;
    this.page = bindLotteryPage(ui, {
      cost: (times) => this.costOf(times),
      isFree: () => WishTreeProxy.re.isFree(this.pool.refId),
      freeAt: () => WishTreeProxy.re.getFreeTime(this.pool.refId) ?? 0,
      // Disable draws while the wish tree is locked: players can still open this view from the home view.
      closed: () => OpenMgr.checkOpen(eOpenRefId.wishTree),
      // Wait for the server's data before the player can pay: the next draw may be free.
      allows: (times) =>
        WishTreeProxy.re.getFreeTime(this.pool.refId) !== null &&
        this.costOf(times).length > 0 &&
        ItemUtils.checkAndShowConsumeEnough(this.costOf(times)),
      send: (times) => this.send(times),
      ...(!host.isMiniGame && { skip: { get: UserLocalStore.getSkipWishAni, set: UserLocalStore.setSkipWishAni } }),
    });
    this.pages = bindPager(
      ui,
      () => pools,
      (pool) => this.showPool(pool),
      { distance: MIN_SWIPE },
    );
    ui.btnWishCard.on('click', this, () => pushView(ui.btnWishCard, 'WishTreeCardDialog'));
    ui.btnWishChange.on('click', this, () => openShopViewById(eShopId.WishTreeShop, ui.btnWishChange));
    ui.btnView.on('click', this, () => pushView(ui.btnView, 'WishTreeViewDialog', this.pool.refId));
    ui.btnProbability.on('click', this, () =>
      pushView(ui.btnProbability, 'CommonHelpDialog', [ODDS[this.pool.type] ?? 0, null, Language.wishOdds]),
    );
    ui.btnWishChange.visible = !gameHooks.hideRecharge();
    RPMgr.setNode(ui.btnWishCard, wishTreeBadges.path('WishCard'));
    RPMgr.setNode(ui.btnLeft, wishTreeBadges.path(DIAMAND));
    RPMgr.setNode(ui.btnRight, wishTreeBadges.path(SILVER));
    MusicManager.ins().playMusicById(eBackgroundMusic.WishTree);
    this.setGuideUI(CGuideUid.uid38, ui.btnOne);
    this.setGuideUI(CGuideUid.uid40, ui.btnBack);
    this.isGuideReady = true;
  }

  protected override onClose(): void {
    MusicManager.ins().stopMusic();
  }

  protected override updateUI(): void {
    const [type = DIAMAND] = this.args ?? [];
    // If there are several pools of a type, the last one is the newest.
    const pools = WishTreeUtils.getPoolRefs().filter((pool) => pool.type === type);
    this.pages.go(pools.at(-1) ?? this.pool);
  }

  private showPool(pool: PoolInfoRef): void {
    const { ui } = this;
    this.pool = pool;
    ui.imgGround.skin = GROUNDS[pool.type] ?? ui.imgGround.skin;
    ui.titleName.text = pool.poolName;
    for (const [place, counter] of [ui.viewRes, ui.viewRes1, ui.viewRes2].entries()) {
      const item = pool.consumeResources[place];
      counter.visible = item !== undefined;
      if (item) counter.dataSource = item;
    }
    ui.btnView.visible = suitsInPool(pool.refId).length > 0;
    ui.btnProbability.visible = pool.type in ODDS;
    for (const part of [ui.btnTen, ui.costTen]) part.visible = pool.tenPrice !== '';
    RPMgr.setNode(ui.btnTen, wishTreeBadges.path(pool.refId, 'Ten'));
    void WishTreeProxy.re.sendWishTreeInfoReq(pool.refId);
    this.refresh();
  }

  private costOf(times: number): readonly ItemVO[] {
    return lotteryCostItems(this.pool.refId, times > 1 ? TenSummon : OnceSummon);
  }

  private refresh(): void {
    const { ui, pool } = this;
    const left = WishTreeProxy.re.getDrawsToSure(pool.refId);
    this.page.refresh();
    ui.imgSure.visible = left > 0;
    ui.lblCount.text = StringUtil.format(Language.sureWish, left);
    const { vipNeed, vipWishTreeCostSubExt: share } = pool;
    ui.imgDiscount.visible = vipNeed > 0 && GlobalData.player.vipLevel >= vipNeed && !gameHooks.hideRecharge();
    ui.lbDiscount.text = StringUtil.format(Language.wishDiscount, share / 1000);
  }

  /**
   * Draws after a confirmation. Returns an empty list, so that `bindLotteryPage` shows no reward popup: `wish` queues
   * its own dialogs with the prizes.
   */
  private async send(times: number): Promise<readonly []> {
    const { btnOne, btnTen } = this.ui;
    const { poolName, refId, type } = this.pool;
    trackRequest(times > 1 ? btnTen : btnOne, CmdCode.WishTree);
    const isFree = times === 1 && WishTreeProxy.re.isFree(refId);
    const kind = times > 1 ? TenSummon : isFree ? FreeSummon : OnceSummon;
    const asksFirst = type === DIAMAND && !isFree && !this.isConfirmed;
    const question = StringUtil.format(Language.toWish, poolName, times);
    if (asksFirst && !(await confirmPoolDraw(refId, kind, question))) return [];
    const isQuick = host.isMiniGame || UserLocalStore.getSkipWishAni() || (isFree && guideSkipsStroke());
    await wish(refId, kind, isQuick ? undefined : this.ui.boxDraw.drawFor);
    return [];
  }
}

/** Whether the current tutorial step skips the swipe that starts a free draw. */
const guideSkipsStroke = (): boolean =>
  String(GuideMgr.it.getCurGroup()?.getTopGuide()?.getExEInfo().isAnimation) === '1';
