import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { DyTalentTaskActivityProxy } from '#features/activities/talentTask/DyTalentTaskActivityProxy';
import { shopCtrl } from '#features/goods/shop/badges';
import { openShopViewById } from '#features/goods/shop/ways';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { confirmPoolDraw } from '#kit/dialog/PetLotteryConfirmView';
import { lotteryCostItems } from '#kit/item/getLotteryCost';
import { UIHelper } from '#kit/UIHelper';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WishTreeCostType } from '#protocol/net';
import { TalentRecruitViewUI } from '#ui/talentRecruit/TalentRecruitView';
import { talentRecruitCtrl } from '../badges';
import { TalentRecruitProxy } from '../TalentRecruitProxy';

const { TypeTicket, TypePoint, lotteryIds } = TalentRecruitProxy;
const GROUNDS = ['ui/kit/scene/festiveViolet.png', 'ui/kit/scene/festiveGold.png'];
const ORANGE_FRAME = 5;
const RISE_MS = 420;
const STEP_MS = 70;

/** Lets the player recruit partners from two lottery pools: one is paid with tickets, the other with points. */
export class TalentRecruitView extends view(TalentRecruitViewUI, eOpenRefId.talentRecruit)<number | undefined> {
  private type = TypeTicket;
  private page!: LotteryPage;

  protected override listens(): EventHandlers {
    const { WishTreeInfo, WishTree, WishListInfo, WishListChange, WishListBc, ItemBc, FuncOpenBc } = CmdCode;
    const news = [WishTreeInfo, WishTree, WishListInfo, WishListChange, WishListBc, ItemBc, FuncOpenBc] as const;
    return onAny([...news, NotifyName.DY_TALENT_TASK_UPDATE], this.show);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.page = bindLotteryPage(ui, {
      cost: (times) => lotteryCostItems(lotteryIds[this.type]!, drawCostType(times)),
      isFree: () => TalentRecruitProxy.re.hasFreeLotteryByType(this.type),
      freeAt: () => (this.type === TypeTicket ? TalentRecruitProxy.re.getLotteryFreeTime(TypeTicket) : 0),
      send: (times) => this.send(times),
    });
    for (const arrow of [ui.btnLeft, ui.btnRight]) {
      arrow.on('click', this, () => {
        this.selectPool(this.type === TypeTicket ? TypePoint : TypeTicket);
        void submit(arrow, () => TalentRecruitProxy.re.requestLotteryInfo(this.type));
      });
    }
    for (const control of [ui.btnWish, ui.viewWish0, ui.viewWish1]) {
      control.on('click', this, () => {
        if (OpenMgr.checkTipsOpen(eOpenRefId.talentRecruitWish)) pushView(control, 'TalentRecruitWishView');
      });
    }
    ui.btnAll.on('click', this, () => pushView(ui.btnAll, 'TalentRecruitAllView'));
    ui.btnShop.on('click', this, () => openShopViewById(eShopId.TalentFixShop, ui.btnShop));
    ui.btnTask.on('click', this, () => pushView(ui.btnTask, 'DyTalentRecruitTaskView'));
    ui.btnProbability.on('click', this, () => {
      const { probability158, probability159 } = eSystemType;
      UIHelper.showSysDescView(this.type === TypeTicket ? probability158 : probability159, null, Language.z8);
    });
    RPMgr.setNode(ui.btnShop, shopCtrl.path(eShopId.TalentFixShop));
    RPMgr.setNode(ui.btnTask, talentRecruitCtrl.path('Task'));
    this.setGuideUI(CGuideUid.uid53, ui.btnOne);
    this.setGuideUI(CGuideUid.uid76, ui.btnShop);
    this.isGuideReady = true;
  }

  protected override updateUI(): void {
    const { re } = TalentRecruitProxy;
    // Some callers pass something else than a pool, such as their own name. Show the ticket pool then.
    this.selectPool(this.args === TypePoint ? TypePoint : TypeTicket);
    void re.requestLotteryInfo(this.type);
    void re.requestWishListInfo();
    if (re.hasTenTicket() || re.hasTenPoint()) {
      void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.TALENT_RECRUIT_10RP, `${TimerUtils.serverTime}`);
    }
  }

  private selectPool(type: number): void {
    const { ui } = this;
    this.type = type;
    ui.imgGround.skin = GROUNDS[type] ?? '';
    const best = TalentRecruitProxy.re.partnersIn(type);
    for (const [place, bust] of [ui.bust0, ui.bust1, ui.bust2].entries()) {
      bust.show(best[place]);
      bust.sway.from({ y: 60, scaleX: 0.8, scaleY: 0.8 }, RISE_MS, ease.backOut, place * STEP_MS);
    }
    this.show();
  }

  private show(): void {
    const { ui, type } = this;
    const { re } = TalentRecruitProxy;
    const isTicket = type === TypeTicket;
    this.page.refresh();
    ui.txtLack.text = StringUtil.format(Language.sureRecruit, re.getDrawsToSure(type));
    ui.boxTicket.visible = isTicket;
    ui.lbPointTips1.visible = !isTicket;
    ui.btnShop.visible = OpenMgr.checkOpenId(eOpenRefId.talentShop);
    ui.btnTask.visible = DyTalentTaskActivityProxy.re.findFirstOpenActivity() !== null;
    const wishes = re.getWishIds();
    for (const [place, head] of [ui.viewWish0, ui.viewWish1].entries()) {
      head.showIfRecruit().setData(wishes[place]);
      head.setQuality(ORANGE_FRAME);
    }
    const [all, done] = [re.getWishListUnlockCount(), re.getTotalCount(TypeTicket)];
    ui.lbUnlockTips.visible = !OpenMgr.checkOpenId(eOpenRefId.talentRecruitWish) && done < all;
    ui.lbUnlockTips.text = StringUtil.format(Language.p984, all, done, all);
    RPMgr.setIcon(!re.isSetAllWishList(), ui.btnWish);
    const [here, there] = isTicket ? [re.hasTenTicket(), re.hasTenPoint()] : [re.hasTenPoint(), re.hasTenTicket()];
    RPMgr.setIcon(here, ui.btnTen);
    for (const arrow of [ui.btnLeft, ui.btnRight]) RPMgr.setIcon(there, arrow);
  }

  /** Recruits partners. Returns no prizes to the lottery page, because `showRecruitResult` shows them. */
  private async send(times: number): Promise<readonly []> {
    const { type } = this;
    const kind = drawCostType(times, TalentRecruitProxy.re.hasFreeLotteryByType(type));
    const question = `${Language.languageTalentRecruit.toRecruit}?`;
    const asksFirst = type === TypeTicket && kind !== WishTreeCostType.FreeSummon;
    if (!asksFirst || (await confirmPoolDraw(lotteryIds[type]!, kind, question))) {
      await TalentRecruitProxy.re.requestLottery(type, kind);
    }
    return [];
  }
}

function drawCostType(times: number, isFree = false): WishTreeCostType {
  if (times > 1) return WishTreeCostType.TenSummon;
  return isFree ? WishTreeCostType.FreeSummon : WishTreeCostType.OnceSummon;
}
