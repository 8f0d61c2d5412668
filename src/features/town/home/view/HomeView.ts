import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import type { Panel } from '#engine/ui/Panel';
import { WishTreeUtils } from '#features/draws/wishTree/WishTreeUtils';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { homeSoulmateClothes } from '#features/story/soulmate/SoulmateRefs';
import { showSoulmateModel } from '#features/story/soulmate/view/showSoulmate';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { MainCityPage } from '#features/town/mainCity/view/MainCityPage';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { WishType } from '#framework/enums/activities';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eBackgroundMusic } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { view } from '#framework/view/view';
import { featureTarget, type Spot, type SpotTarget } from '#kit/cell/Spot';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { HomeViewUI } from '#ui/home/HomeView';
import { addFigure, clothesWornAtHome, showFurniture, showHomeBackground } from './residence';

/**
 * Durations in milliseconds of the two parts of the tour through the house: to its right end, and back to the player's
 * figure.
 */
const TOUR_MS = [3000, 2000] as const;
const FIGURE_OFFSET = 150;
const DEFAULT_POSITION = 900;

/**
 * Spots that are never shown as locked: the wardrobe and the wish tree (a lottery). Players can look at the tree long
 * before they can draw prizes there.
 */
const NEVER_LOCKED: Readonly<Record<number, Partial<SpotTarget>>> = {
  [EFnId.LEAF_CLOTHES]: { closed: () => '' },
  [eOpenRefId.wishTree]: {
    closed: () => '',
    enter: ({ currentTarget }) => WishTreeUtils.jumpToWish(WishType.DIAMAND, currentTarget),
  },
};

/** The player's home, a tab of the main city. */
export class HomeView extends view(HomeViewUI, EFnId.leaf, MainCityPage) {
  protected readonly tab = MainCityTab.Home;
  protected override readonly music = eBackgroundMusic.Home;
  protected get panel(): Panel {
    return this.ui.panel;
  }
  private figure: FigurePanel | null = null;
  /** Clothes that the player's figure wears at home: the usual outfit, until the server has sent the home outfit. */
  private clothes = DressProxy.re.getDressClothes();

  protected override listens(): EventHandlers {
    const { FuncOpenBc, FuncCloseBc, PlayerBc, MainStageCompleteBc } = CmdCode;
    return {
      ...onAny([FuncOpenBc, FuncCloseBc, PlayerBc, MainStageCompleteBc], this.updateDoors),
      [CmdCode.PlayerMansionInfo]: ({ clothingInfo }) => {
        this.dress(clothingInfo?.look?.clothingRefId ?? []);
        this.showName();
      },
      [CmdCode.PlayerMansionSave]: this.showName,
      [CmdCode.SoulmateChooseFavorite]: this.updateSoulmate,
      [NotifyName.DRESS_CLOTHES_CHANGED]: this.dress,
      [NotifyName.SceneBuildingScroll]: this.guideMainPanelTouchMove,
    };
  }

  /** Spots in the home that the player can tap, with the ids of the game features that they open. */
  private get doors(): readonly (readonly [door: Spot, way: number])[] {
    const { ui } = this;
    return [
      [ui.boxDress, EFnId.LEAF_CLOTHES],
      [ui.boxHoney, eOpenRefId.wishTree],
      [ui.boxSoulmate, eOpenRefId.soulmate],
      [ui.boxDesignWorkshop, eOpenRefId.DesignWorkshop],
      [ui.boxFarm, eOpenRefId.farm],
      [ui.boxManor, eOpenRefId.manor],
    ];
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ScreenAdapter.adjustBigMap(ui.bg);
    showFurniture(ui);
    for (const [door, way] of this.doors) {
      const isOwn = way === EFnId.LEAF_CLOTHES || way === eOpenRefId.soulmate;
      const to = featureTarget(way, isOwn ? RPPathMgr.fnId2(EFnId.leaf, way) : undefined);
      door.leadTo({ ...to, refuse: (tap) => OpenMgr.checkTipsOpen(way, tap), ...NEVER_LOCKED[way] });
    }
    ui.boxName.on('click', this, () => pushView(ui.boxName, 'ChangeHomeNameView'));
    ui.btnClose.clickHandler = () => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
    this.initAssets(ui.bgBox);
    this.showName();
    clock.frameOnce(1, this, () => {
      this.centre(ui.sp.x);
      this.isGuideReady = true;
    });
  }

  override collectGuideNode(): void {
    const { boxDress, btnClose, boxSoulmate, boxFarm } = this.ui;
    this.setGuideUI(CGuideUid.uid2, boxDress);
    this.setGuideUI(CGuideUid.uid34, btnClose);
    this.setGuideUI(CGuideUid.uid92, boxSoulmate);
    this.setGuideUI(CGuideUid.uid113, boxFarm);
  }

  protected override setBgSkin(): void {
    showHomeBackground(this.ui);
  }

  protected override updateUI(): void {
    this.updateDoors();
  }

  private showName(): void {
    this.ui.titleName.text = PlayerProxy.re.homeName || Language.p279;
  }

  /** Greys out objects that open locked game features, or hides these objects until `showCondition` is met. */
  private updateDoors(): void {
    for (const [door, way] of this.doors) {
      const closed = door.refresh();
      const condition = FunctionOpenRefMgr.it.getFunctionOpenRefById(way)?.showCondition;
      door.visible = !closed || (!!condition && OpenMgr.checkClientIsOpen(condition));
      door.imgSpot.gray = closed !== '';
    }
  }

  private dress(clothes: readonly number[]): void {
    this.clothes = clothes;
    void this.figure?.wear(clothesWornAtHome(clothes));
  }

  /** Shows the favourite soulmate beside the player's figure, or removes him while the tab is hidden. */
  private updateSoulmate(): void {
    if (this.figure) showSoulmateModel(this.ui.boxMale, homeSoulmateClothes(SoulmateProxy.re.getFavorite()));
    else this.ui.boxMale.destroyChildren();
  }

  private guideMainPanelTouchMove(name: string): void {
    const at = this.placeOf(name) ?? DEFAULT_POSITION;
    this.centre(name === 'boxDress' ? this.ui.sp.x - FIGURE_OFFSET : at);
  }

  /** Scrolls through the whole house once. */
  overviewAll(done: () => void): void {
    const { panel, sp, bg } = this.ui;
    const bar = panel.hScrollBar;
    const home = sp.x * bg.scaleX - panel.width / 2;
    bar.value = 0;
    tween(bar, { value: bar.max }, TOUR_MS[0], {
      ease: ease.cubicOut,
      done: () => tween(bar, { value: home }, TOUR_MS[1], { ease: ease.cubicOut, done }),
    });
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    this.figure?.destroy();
    this.figure = on ? addFigure(this.ui.boxFemale) : null;
    this.updateSoulmate();
    if (!on) return;
    this.dress(this.clothes);
    void PlayerProxy.re.sendEnterMansion();
  }

  /** Disables the log of opening and closing the view. The methods below log when the player switches tabs. */
  protected override logEvent(): void {}
  override byBeforeTabChanged(): void {
    super.logEvent(false);
  }
  override byTabChanged(): void {
    super.logEvent(true);
  }
}
