import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { GlowFilter } from '#engine/GlowFilter';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { Timeline } from '#engine/Timeline';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import type { Panel } from '#engine/ui/Panel';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { BuildingWordAnimation } from '#features/business/building/view/item/BuildingWordAnimation';
import type { MainBuildingNameItem } from '#features/business/building/view/item/MainBuildingNameItem';
import { StreetEvents } from '#features/business/building/view/StreetEvents';
import { StreetFireworks } from '#features/business/marketing/view/StreetFireworks';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { MainCityPage } from '#features/town/mainCity/view/MainCityPage';
import { Second } from '#framework/constants';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { view } from '#framework/view/view';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { ClickUtils } from '#kit/input/ClickUtils';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { MainHallViewUI } from '#ui/mainHall/MainHallView';
import { DayOrEveningPictures } from '../DayOrEveningPictures';
import { MainLittlePeopleAnimationMgr } from '../MainLittlePeopleAnimationMgr';
import { StreetPeople } from '../StreetPeople';
import { StreetPetals } from '../StreetPetals';
import { StreetPranks } from '../StreetPranks';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent every `TICK_SECONDS` for each open shop, with the shop's income in this time. */
    [NotifyName.postBuildingMakeMoney]: number;
    /** Sent by the guide to scroll the main city to a building. The payload is the name of the building's node. */
    [NotifyName.SceneBuildingScroll]: string;
  }
}

const { canUnlock, isUnlock, notUnlock } = eBUILDING_INDUSTRY_STATE;
const BUILDINGS = [1, 2, 3, 4, 5, 6, 7, 8] as const;
/** Interval at which a label above each open shop shows how much the shop has earned since the last time. */
const TICK_SECONDS = 5;
const OPENING = { x: 162, y: 230 };
/**
 * Distance in pixels from the top of a shop's box to its income label. The space above the label is for the name plates
 * of the shops behind.
 */
const INCOME_LABEL_TOP = 104;
/** Pixels per millisecond. */
const BOAT_SPEED = 0.02;
const GUIDE_SCROLL_OFFSET = 40;

const picturesIn = (box: Node): Image[] => box.children.filter((child): child is Image => child instanceof Image);

/** Street with the player's shops: a tab of the main city. The city map is `MainShopView`. */
export class MainHallView extends view(MainHallViewUI, EFnId.industry, MainCityPage) {
  protected readonly tab = MainCityTab.mainShop;
  protected get panel(): Panel {
    return this.ui.mainPanel;
  }
  private isSelect = true;
  private openFrom = '';
  private readonly incomeLabels = new Map<number, BuildingWordAnimation>();
  private readonly timelines = new Map<number, Timeline>();
  private readonly glow = new GlowFilter('#ffdfa2', 40);

  protected override listens(): EventHandlers {
    const { BuildingLevelUp, IndustryRecruitment, IndustryRecruitmentBc, IndustryTalentOpera, ResetIndustry } = CmdCode;
    const { IndustryInfoBc, IndustryInfoCanUnlockBc } = CmdCode;
    const { BuildingCatActiveBc, BuildingCatLevelUp, BuildingDailyReward } = CmdCode;
    return {
      ...onAny([BuildingLevelUp, IndustryRecruitment, IndustryTalentOpera, ResetIndustry], this.postInitIndustry),
      ...onAny([IndustryRecruitmentBc, IndustryInfoBc, IndustryInfoCanUnlockBc], this.postInitIndustry),
      ...onAny([BuildingCatActiveBc, BuildingCatLevelUp, BuildingDailyReward], this.postInitIndustry),
      ...onAny([NotifyName.FIGHT_ATTR_CHANGE, NotifyName.IndustryFlowerEnd], this.postInitIndustry),
      [NotifyName.BUILDING_BUY_SUC_CLOSE]: this.effectShow,
      [NotifyName.BUILDING_SHOW_BUILDING_DETAIL]: this.onShowBuildingDetail,
      [NotifyName.PAUSE_MAINHALL_ANI]: () => this.select(false),
      [NotifyName.RECOVER_MAINHALL_ANI]: () => this.select(true),
      [NotifyName.MAIN_HALL_STOP_MOVE]: () => this.ui.mainPanel.hScrollBar.stopScroll(),
      [NotifyName.SceneBuildingScroll]: this.guideMainPanelTouchMove,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    for (const id of BUILDINGS) {
      const picture = this.building(id);
      const plate = this.plate(id);
      picture.on('click', this, this.clickBuild, [id]);
      plate.on('click', this, this.clickBuild, [id]);
      picture.on('mousedown', this, this.press, [id]);
      for (const type of ['mouseup', 'mouseout']) picture.on(type, this, this.release, [id]);
      RPMgr.setNode(plate, RPPathMgr.p2(RPPathMgr.fnId(EFnId.mainShop), id), undefined, {
        callback: (icon) => {
          icon.right = -12;
          icon.top = -10;
          // Show the badge on a shop for sale, too: the badge rules only cover open shops.
          icon.visible ||= BuildingProxy.re.getIndustryInfoVO(id)?.state === canUnlock;
        },
      });
    }
    ScreenAdapter.adjustBigMap(ui.bg);
    const light = ui.addScript(DayOrEveningPictures);
    for (const id of BUILDINGS) light.show(this.building(id), BigResPathUtils.getMainHallShop(id));
    for (const bridge of picturesIn(ui.boxContent)) light.show(bridge, BigResPathUtils.getMainHallBridge());
    light.shine(ui.imgSun);
    this.initAssets(ui.bgBox);
    ui.boxAir.addScript(StreetPetals);
    this.postInitIndustry();
    ui.addScript(StreetEvents);
    ui.addScript(StreetFireworks);
    ui.addScript(StreetPranks);
    this.sail(ui.imgBoat);
    // Scroll to the first shops at the right end before the first frame is drawn, so that the left end doesn't flash.
    this.centre(ui.bgBox.width);
    clock.frameOnce(1, this, this.onPlaced);
  }

  private onPlaced(): void {
    EventCenter.eventAll(NotifyName.MAIN_HALL_INITED);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid17, this.ui.uiBuilding1);
    this.setGuideUI(CGuideUid.uid51, this.ui.uiBuilding2);
  }

  protected override setBgSkin(): void {
    const light = this.ui.addScript(DayOrEveningPictures);
    const pictures = picturesIn(this.ui.bgBox);
    for (const [i, picture] of pictures.entries()) {
      const isBoat = i === pictures.length - 1;
      light.show(picture, isBoat ? BigResPathUtils.getMainHallBoat() : BigResPathUtils.getMainHallBg(i + 1));
    }
  }

  /** Moves the boat back and forth along the canal. */
  private sail(boat: Node): void {
    const far = this.ui.bgBox.width + boat.width;
    const go = (to: number): void => {
      boat.scaleX = to > boat.x ? 1 : -1;
      tween(boat, { x: to }, Math.abs(to - boat.x) / BOAT_SPEED, { done: () => go(to > 0 ? -boat.width : far) });
    };
    go(-boat.width);
  }

  private part<N extends Node>(name: string): N {
    return (this.ui as unknown as Record<string, N>)[name]!;
  }
  private building(id: number): Image {
    return this.part(`building${id}`);
  }
  private plate(id: number): MainBuildingNameItem {
    return this.part(`uiBuilding${id}`);
  }
  private box(id: number): Node {
    return this.part(`boxBuilding${id}`);
  }

  private postInitIndustry(): void {
    for (const id of BUILDINGS) this.showPlate(id);
    this.ui.addScript(StreetPeople).fill(this.incomeLabels.size);
  }

  private showPlate(id: number): void {
    const shop = BuildingProxy.re.getIndustryInfoVO(id);
    const row = BuildingRefMgr.it.getBuildingRefById(id);
    if (!shop || !row) {
      GameLog.error(`${shop ? 'BuildingRef' : 'BuildingInfoList'} does not contain shop ${id}`);
      return;
    }
    const plate = this.plate(id);
    if (shop.state === isUnlock) {
      this.addBuildInexactEnunciation(id);
      plate.setData(shop);
    } else if (shop.state === canUnlock) plate.setInitData(row, true);
    else {
      const before = BuildingProxy.re.getIndustryInfoVO(id - 1);
      plate.setInitData(row, false, before !== null && before.state !== notUnlock);
    }
  }

  // Labels above open shops, which show every `TICK_SECONDS` how much the shop has earned

  private addBuildInexactEnunciation(id: number): void {
    const amount = (FightUtil.getBuildingDollarProfit(id) / 60) * TICK_SECONDS;
    const known = this.incomeLabels.get(id);
    const label = known ?? this.ui.boxWordAnimation.addChild(new BuildingWordAnimation());
    label.originNum = amount;
    if (known) return;
    this.incomeLabels.set(id, label);
    const box = this.box(id);
    label.name = `labInexactEnunciation${id}`;
    label.pos(box.x + box.width / 2, box.y + INCOME_LABEL_TOP);
    label.visible = false;
    this.buildInexactEnunciation(id, label);
  }

  private buildInexactEnunciation(id: number, label: BuildingWordAnimation): void {
    if (label.destroyed) return;
    if (this.isSelect) label.playAni();
    else label.stopAni();
    const { y } = label;
    label.hbox.alpha = 1;
    const line = new Timeline()
      .to(label, { y: y - 24 }, 1300, { ease: ease.quadOut })
      .to(label.hbox, { alpha: 0 }, 500, { ease: ease.quadOut })
      .wait(TICK_SECONDS * Second - 1800);
    this.timelines.get(id)?.destroy();
    this.timelines.set(id, line);
    line.once('complete', this, () => {
      label.visible = true;
      label.y = y;
      this.buildInexactEnunciation(id, label);
    });
    line.play();
    EventCenter.eventAll(NotifyName.postBuildingMakeMoney, label.originNum);
  }

  private press(id: number): void {
    ClickUtils.onClickScale(this.plate(id));
    this.building(id).filters = [this.glow];
  }

  private release(id: number): void {
    this.building(id).filters = [];
  }

  private clickBuild(id: number, tap?: PointerEvent): void {
    const closed = gameHooks.functionClosed(EFnId.industry);
    if (closed) gameHooks.showTips(closed);
    if (closed || Global.isPlayingFire) return;
    const shop = BuildingProxy.re.getIndustryInfoVO(id);
    if (!shop) return;
    if (shop.isOpen) pushView(tap?.target, 'IndustryMain', [id, 'MainHallView', this.openFrom]);
    else pushView(tap?.target, 'BuildingBuildlDialog', [id, 'MainHallView']);
    this.openFrom = '';
  }

  private onShowBuildingDetail(body: number | readonly [number, (string | number)?]): void {
    Global.isPlayingFire = false;
    const [id, source = ''] = typeof body === 'number' ? [body] : body;
    this.openFrom = String(source);
    if (BuildingRefMgr.it.getBuildingRefById(id)) this.clickBuild(id);
  }

  /** Plays the opening effect of a new shop. */
  private effectShow(id: number): void {
    this.postInitIndustry();
    const effects = [
      EffectParams.create('building/opening/dpkz_01', OPENING, 'lighter'),
      EffectParams.create('building/opening/dpkz_02', OPENING),
    ];
    EffectHelper.playSpineBatch(effects, this.box(id));
  }

  private guideMainPanelTouchMove(name: string): void {
    this.centre(this.placeOf(name) ?? this.ui.bgBox.width, GUIDE_SCROLL_OFFSET);
  }

  /** Disables the log of opening and closing the view. The methods below log when the player switches tabs. */
  protected override logEvent(): void {}
  override byBeforeTabChanged(): void {
    super.logEvent(false);
  }
  override byTabChanged(): void {
    super.logEvent(true);
  }

  override selectCurrentTab(): void {
    super.selectCurrentTab();
    this.select(true);
  }
  override unSelectCurrentTab(): void {
    this.select(false);
  }

  private select(on: boolean): void {
    if (on === this.isSelect) return;
    this.isSelect = on;
    this.ui.addScript(StreetPeople).isOut = on;
    if (on) MainLittlePeopleAnimationMgr.ins().reStartAllAni();
    else MainLittlePeopleAnimationMgr.ins().pauseAllAni();
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    if (on) EventCenter.eventAll(NotifyName.SHOW_MAIN_CITY_EFFECT);
  }

  protected override onClose(): void {
    for (const line of this.timelines.values()) line.destroy();
    for (const id of BUILDINGS) this.release(id);
    this.glow.destroy();
    RPMgr.removeAllChildNode(RPPathMgr.fnId(EFnId.mainShop));
  }
}
