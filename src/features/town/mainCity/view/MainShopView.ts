import { getConstantRefValue } from '#data/ref/constants';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { Image } from '#engine/ui/Image';
import type { Panel } from '#engine/ui/Panel';
import { leafEventCtrl } from '#features/business/building/badges';
import { GuildNoctivagantProxy } from '#features/guilds/guildNoctivagant/GuildNoctivagantProxy';
import { petListBadgePath } from '#features/partners/pet/badges';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { MainCityPage } from '#features/town/mainCity/view/MainCityPage';
import { DayOrEveningPictures } from '#features/town/mainHall/DayOrEveningPictures';
import { Second } from '#framework/constants';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { MathUtil } from '#framework/util/MathUtil';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { view } from '#framework/view/view';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { featureTarget, type Spot } from '#kit/cell/Spot';
import { CmdCode } from '#protocol/codes';
import { MainShopViewUI } from '#ui/mainCity/MainShopView';

/**
 * Picture of each building, and id of the game feature that the building opens. Buildings with id 0 are only
 * decoration.
 */
const BUILDINGS = {
  boxArena: ['jsh', eOpenRefId.arena],
  boxInvestment: ['bt', eOpenRefId.investor],
  boxGuild: ['aa', eOpenRefId.guild],
  boxSilkWay: ['silkWay', eOpenRefId.SilkRoad],
  boxAcquisition: ['kz', eOpenRefId.acquisition],
  boxVehicle: ['bb', eOpenRefId.vehicle],
  boxGlobalTalent: ['lc', eOpenRefId.globalTalent],
  boxStall: ['sczl', eOpenRefId.stall],
  boxTalentShop: ['rcsc', eOpenRefId.talentRecruit],
  boxWishTree: ['xys', eOpenRefId.wishTree],
  boxClothesShop: ['jst', eOpenRefId.dressShop],
  boxPetCall: ['zhp', eOpenRefId.petLottery],
  boxPetHome: ['petHome', eOpenRefId.pet],
  boxClothesShow: ['catwalk', eOpenRefId.fashionShow],
  boxTalkHall: ['talkHall', eOpenRefId.boxEvent],
  boxBuy: ['workshop', eOpenRefId.supper],
  boxBanquet: ['starHouse', eOpenRefId.BuildingStar],
  boxBlessLottery: ['smt', eOpenRefId.blessLottery],
  boxTemple: ['wlcs', eOpenRefId.Temple],
  boxFamous: ['jjc', 0],
} as const satisfies Partial<Record<keyof MainShopViewUI, readonly [picture: string, fnId: number]>>;

/** Badges (red dots), by path in `RPMgr`, for buildings that don't use their game feature's default badge. */
const BADGE_PATHS: Readonly<Record<number, () => string>> = {
  // The talk hall is where players handle random events in their shops, so it shows the badge of these events.
  [eOpenRefId.boxEvent]: () => leafEventCtrl.path(EFnId.LEAF_EVENTS),
  [eOpenRefId.pet]: () => petListBadgePath(),
};

const TREES = 'yf3';
const SIDE_OFFSET = 40;

/** City map, where each building opens a game feature. The street with the player's shops is `MainHallView`. */
export class MainShopView extends view(MainShopViewUI, 0, MainCityPage) {
  protected readonly tab = MainCityTab.Building;
  protected get panel(): Panel {
    return this.ui.mainPanel;
  }

  protected override listens(): EventHandlers {
    const { FuncOpenBc, FuncCloseBc, PlayerBc, MainStageCompleteBc } = CmdCode;
    return {
      ...onAny([FuncOpenBc, FuncCloseBc, PlayerBc, MainStageCompleteBc], this.updateUI),
      [NotifyName.SceneBuildingScroll]: this.guideMainPanelTouchMove,
      [CmdCode.InvestmentInvitedBc]: () => {
        this.ui.imgTipInvestment.visible = true;
      },
      // Show a lantern at the guild building while the player can join the guild's night patrol.
      [NotifyName.Noctivagant_Opening]: () => {
        this.ui.imgGuild.visible = GuildNoctivagantProxy.re.isWaiting();
      },
    };
  }

  private get buildings(): readonly (readonly [house: Spot, picture: string, fnId: number])[] {
    return Object.entries(BUILDINGS).map(([box, [picture, fnId]]) => [
      this.ui[box as keyof typeof BUILDINGS],
      picture,
      fnId,
    ]);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ScreenAdapter.adjustBigMap(ui.bg);
    const light = ui.addScript(DayOrEveningPictures);
    for (const [house, picture, fnId] of this.buildings) {
      light.show(house.imgSpot, BigResPathUtils.getCityBuilding(picture));
      // Hide the name plate of decorative buildings: it would suggest that they can be opened.
      house.mouseEnabled = house.imgPlate.visible = fnId > 0;
      house.leadTo({
        ...featureTarget(fnId, BADGE_PATHS[fnId]?.()),
        refuse: (tap) => OpenMgr.checkTipsOpen(fnId, tap),
      });
    }
    // Hide the speech bubble about an invitation to an investment project when the player taps the building.
    ui.boxInvestment.on('click', this, () => {
      ui.imgTipInvestment.visible = false;
    });
    // Open the theatre when its speech bubble is tapped: the bubble stands in front of another building.
    ui.bubbleNewStar.on('click', this, (tap) => {
      const way = FunctionOpenRefMgr.it.getFunctionOpenRefById(eOpenRefId.BuildingStar)?.getWayRefId;
      if (way) GetWayMgr.it.pushMediatorOfId(way, undefined, tap);
    });
    ui.timerLoop(MathUtil.randomInt(5, 10) * Second, () => this.toggleInvitation());
    light.show(ui.imgTrees, BigResPathUtils.getCityBuilding(TREES));
    this.initAssets(ui.bgBox);
    clock.frameOnce(1, this, () => {
      this.guideMainPanelTouchMove('boxAcquisition');
      this.isGuideReady = true;
    });
  }

  override collectGuideNode(): void {
    const { ui } = this;
    this.setGuideUI(CGuideUid.uid37, ui.boxWishTree);
    this.setGuideUI(CGuideUid.uid52, ui.boxTalentShop);
    this.setGuideUI(CGuideUid.uid63, ui.boxAcquisition);
    this.setGuideUI(CGuideUid.uid65, ui.boxInvestment);
    this.setGuideUI(CGuideUid.uid67, ui.boxArena);
    this.setGuideUI(CGuideUid.uid69, ui.boxTalkHall);
    this.setGuideUI(CGuideUid.uid71, ui.boxBuy);
    this.setGuideUI(CGuideUid.uid110, ui.boxGlobalTalent);
    this.setGuideUI(CGuideUid.uid125, ui.boxSilkWay);
    this.setGuideUI(CGuideUid.uid146, ui.boxGuild);
  }

  protected override setBgSkin(): void {
    const light = this.ui.addScript(DayOrEveningPictures);
    for (const [i, tile] of this.ui.bgBox.children.entries()) {
      if (tile instanceof Image) light.show(tile, BigResPathUtils.getMainShopBg(i + 1));
    }
  }

  protected override updateUI(): void {
    for (const [house, , fnId] of this.buildings) {
      if (fnId > 0) updateSign(house, fnId);
    }
  }

  /** Alternately shows and hides a speech bubble with a random text that invites to draw the daily fortune. */
  private toggleInvitation(): void {
    const { imgBlessTalk, lblBlessTalk } = this.ui;
    const lines = getConstantRefValue('BLESSLOTTERY_TALK').split('#');
    imgBlessTalk.visible = !imgBlessTalk.visible && OpenMgr.checkOpenId(eOpenRefId.blessLottery);
    lblBlessTalk.text = lines[MathUtil.randomInt(0, lines.length - 1)] ?? '';
  }

  private guideMainPanelTouchMove(name: string): void {
    const house = (this.ui as unknown as Record<string, Spot | undefined>)[name];
    const at = this.placeOf(name);
    this.centre(house && at !== undefined ? at + house.width / 2 : this.ui.bgBox.width, house ? 0 : SIDE_OFFSET);
  }
}

function updateSign(house: Spot, fnId: number): void {
  const closed = house.refresh();
  const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId);
  const { imgPlate, imgClosed } = house;
  imgPlate.visible = !(closed && row?.wxGameHide && gameHooks.hideRecharge());
  imgClosed.visible &&= imgPlate.visible;
  imgPlate.gray = closed !== '' && (!row?.showCondition || OpenMgr.checkClientIsOpen(row.showCondition));
}
