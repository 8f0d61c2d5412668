/*
 * Runs the egg lottery from the price on the buttons to the opening of the result.
 * `bindLotteryPage` handles the shared parts of such pages and calls `hatch` when eggs are to be
 * drawn. `hatch` picks the kind of draw, asks for confirmation if it is paid, sends the request
 * and passes the prizes on. Server messages about the lottery or the player's items lead back to
 * `refresh`, which updates the page, the guarantee counter and the badge.
 */
import type { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { ease } from '#engine/ease';
import { openShopViewById } from '#features/goods/shop/ways';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { confirmPoolDraw } from '#kit/dialog/PetLotteryConfirmView';
import { lotteryCostItems } from '#kit/item/getLotteryCost';
import { UIHelper } from '#kit/UIHelper';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WishTreeCostType } from '#protocol/net';
import { PetLotteryViewUI } from '#ui/pet/PetLotteryView';
import { petBookBadges, petCtrl, petListBadgePath } from '../badges';
import { PetProxy } from '../PetProxy';
import { PetRefMgr } from '../PetRefs';

const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;
const { lotteryId } = PetProxy;
const GOLDEN = 4;
/**
 * Longer than `WOBBLE_MS`, so one wobble ends 800 ms before the next begins.
 */
const RESTLESS_MS = 1700;
const WOBBLE_MS = 900;

/** Egg lottery, where the player gets new pets. A golden pet is guaranteed after a certain number of eggs. */
export class PetLotteryView extends view(PetLotteryViewUI, eOpenRefId.petLottery) {
  private page!: LotteryPage;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.WishTreeInfo, CmdCode.WishTree, CmdCode.ItemBc], this.refresh),
      // Any kind other than ten counts as one egg, including a free one. `hatch` then checks
      // afresh whether a free egg is available, so repeating a free draw normally leads to a paid
      // one.
      [NotifyName.PET_LOTTERY_AGAIN]: (kind) => void this.page.draw(kind === TenSummon ? 10 : 1),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = PetProxy;
    // `refresh` and the handler for another draw both use `page`, so it must be set before either
    // runs.
    this.page = bindLotteryPage(ui, {
      cost: (times) => lotteryCostItems(lotteryId, times > 1 ? TenSummon : OnceSummon),
      isFree: re.hasPetFreeLottery,
      freeAt: re.getLotteryFreeTime,
      send: (times) => this.hatch(times),
      skip: { get: UserLocalStore.getPetLotterySkip, set: UserLocalStore.setPetLotterySkip },
    });
    // The lottery's row in the design table can replace the two currencies at the top of the view.
    const { consumeResources = [] } = PoolInfoRefMgr.it.getPoolInfoRefById(lotteryId) ?? {};
    // Entries 0 and 2 are the ones used. If an entry is missing or empty, `||` keeps the source
    // that the layout already has.
    ui.viewRes.dataSource = consumeResources[0] || ui.viewRes.dataSource;
    ui.viewRes1.dataSource = consumeResources[2] || ui.viewRes1.dataSource;
    ui.btnBook.on('click', this, () => pushView(ui.btnBook, 'PetBookView'));
    ui.btnBag.on('click', this, () => pushView(ui.btnBag, 'PetBag'));
    ui.btnShop.on('click', this, () => openShopViewById(eShopId.PetShop, ui.btnShop));
    ui.btnProbability.on('click', this, () =>
      UIHelper.showSysDescView(eSystemType.probability157, null, Language.eggOdds),
    );
    RPMgr.setNode(ui.btnOne, petCtrl.path('One'));
    RPMgr.setNode(ui.btnBook, petBookBadges.path('Book'));
    RPMgr.setNode(ui.btnBag, petListBadgePath());
    const rare = PetRefMgr.it.getAllRefs().filter(({ order }) => order === GOLDEN);
    // Shows the first two golden pets in table order. With fewer than two, the picture path is
    // built from id 0.
    for (const [i, image] of [ui.imgPet0, ui.imgPet1].entries()) image.skin = PathUtil.getPetPath(rare[i]?.refId ?? 0);
    ui.timerLoop(RESTLESS_MS, () => this.wobbleEgg());
  }

  protected override updateUI(): void {
    const { re } = PetProxy;
    // Draws the data already at hand without waiting for the request. A later `WishTreeInfo`
    // message refreshes the view again.
    this.refresh();
    void re.requestPetLotteryInfo();
    if (re.hasTenTicket()) {
      void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.PET_LOTTERY_10RP, `${TimerUtils.serverTime}`);
    }
  }

  private refresh(): void {
    const { ui } = this;
    this.page.refresh();
    // Padded to two digits: 7 becomes "07".
    ui.txtLack.text = StringUtil.format(Language.sureEgg, `${PetProxy.re.getDrawsToSure()}`.padStart(2, '0'));
    RPMgr.setIcon(PetProxy.re.hasTenTicket(), ui.btnTen);
  }

  private wobbleEgg(): void {
    const { imgLotteryOne, egg1, egg2, egg3, egg4 } = this.ui;
    const egg = [imgLotteryOne, egg1, egg2, egg3, egg4][MathUtil.randomInt(0, 4)]!;
    egg.sway.anchorY = 1;
    egg.sway.from({ rotation: 8 }, WOBBLE_MS, ease.swingOut);
  }

  /**
   * Hatches eggs and opens `PetLotteryResultView`. Returns the prizes only if the player has closed this view:
   * `bindLotteryPage` then shows them in a popup.
   */
  private async hatch(times: number): Promise<readonly ItemVO[]> {
    const { re } = PetProxy;
    // Ten eggs are never free. For a single egg, the free draw takes precedence over a paid one.
    const kind = times > 1 ? TenSummon : re.hasPetFreeLottery() ? FreeSummon : OnceSummon;
    // A free egg needs no confirmation. If the player declines a paid draw, the empty list means
    // that there is nothing to show, and no request is sent.
    if (kind !== FreeSummon && !(await confirmPoolDraw(lotteryId, kind, Language.toHatch))) return [];
    const won = re.getLotteryReward(await re.requestPetLottery(kind));
    // The view may have been closed while the request was running. The prizes are already won by
    // then, so they go back to the caller instead of being lost from sight.
    if (this.ui.destroyed) return won;
    pushView(null, 'PetLotteryResultView', [kind, won, UserLocalStore.getPetLotterySkip()]);
    return [];
  }
}
