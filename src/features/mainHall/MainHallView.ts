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
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { eBackgroundMusic } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import type { Listens } from '#framework/view/BaseMediator';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { ClickUtils } from '#kit/input/ClickUtils';
import { MusicManager } from '#kit/sound/MusicManager';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { CmdCode } from '#protocol/codes';
import { MainHallViewUI } from '#ui/mainHall/MainHallView';
import { BuildingProxy } from '../building/BuildingProxy';
import { BuildingRefMgr } from '../building/BuildingRefs';
import { BuildingBuildlDialog } from '../building/view/BuildingBuildlDialog';
import { IndustryMain } from '../building/view/IndustryMain';
import { BuildingWordAnimation } from '../building/view/item/BuildingWordAnimation';
import type { MainBuildingNameItem } from '../building/view/item/MainBuildingNameItem';
import { StreetEvents } from '../building/view/StreetEvents';
import { FightUtil } from '../fight/FightUtil';
import { MainLittlePeopleAnimationMgr } from './MainLittlePeopleAnimationMgr';
import { StreetAir } from './StreetAir';
import { StreetPeople } from './StreetPeople';

const { canUnlock, isUnlock, notUnlock } = eBUILDING_INDUSTRY_STATE;
const BUILDINGS = [1, 2, 3, 4, 5, 6, 7, 8] as const;
/** Money rises over a shop once in this time, as much as it made meanwhile. */
const TICK_SECONDS = 5;
const OPENING = { x: 162, y: 230 };
/** So far below the top of a shop's box: above it are the plates of the row behind. */
const ROOF = 104;
/** Points a millisecond. */
const BOAT_SPEED = 0.02;
const MAIN_CITY_SHOP_TAB = 1;

/** The street of the player's shops. */
export class MainHallView extends BaseTabMediator<MainHallViewUI> {
  static override readonly NAME: string = 'MainHallView';
  static override readonly fnId = EFnId.industry;

  private isSelect = true;
  private openFrom = '';
  private readonly ticks = new Map<number, BuildingWordAnimation>();
  private readonly timelines = new Map<number, Timeline>();
  private readonly glow = new GlowFilter('#ffdfa2', 40);

  override init(): void {
    this.setViewComponent(new MainHallViewUI());
  }

  protected override listens(): Listens {
    const plates = (): void => this.postInitIndustry();
    return {
      ...super.listens(),
      [NotifyName.BUILDING_BUY_SUC_CLOSE]: (id: number) => this.effectShow(id),
      [NotifyName.BUILDING_SHOW_BUILDING_DETAIL]: (body) => this.onShowBuildingDetail(body),
      [NotifyName.PAUSE_MAINHALL_ANI]: () => this.select(false),
      [NotifyName.RECOVER_MAINHALL_ANI]: () => this.select(true),
      [NotifyName.MAIN_HALL_STOP_MOVE]: () => this.ui.mainPanel.hScrollBar.stopScroll(),
      [NotifyName.SceneBuildingScroll]: (name: string) => this.guideMainPanelTouchMove(name),
      [CmdCode.BuildingLevelUp]: plates,
      [CmdCode.IndustryRecruitment]: plates,
      [CmdCode.IndustryTalentOpera]: plates,
      [CmdCode.IndustryInfoBc]: plates,
      [CmdCode.IndustryInfoCanUnlockBc]: plates,
      [CmdCode.ResetIndustry]: plates,
      [CmdCode.BuildingCatActiveBc]: plates,
      [CmdCode.BuildingDailyReward]: plates,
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
        },
      });
    }
    ScreenAdapter.adjustBigMap(ui.bg);
    this.initAssets(ui.bgBox);
    ui.boxAir.addScript(StreetAir);
    this.postInitIndustry();
    ui.addScript(StreetEvents);
    this.sail(ui.imgBoat);
    clock.frameOnce(1, this, this.onPlaced);
  }

  private onPlaced(): void {
    const { mainPanel, bg, bgBox } = this.ui;
    mainPanel.scrollTo(bgBox.width * bg.scaleX - mainPanel.width / 2, 0);
    EventCenter.eventAll(NotifyName.MAIN_HALL_INITED);
    this.isGuideReady = true;
  }

  protected override setBgSkin(): void {
    const pictures = this.ui.bgBox.children.filter((child): child is Image => child instanceof Image);
    for (const [i, picture] of pictures.entries()) {
      const isBoat = i === pictures.length - 1;
      picture.skin = isBoat ? BigResPathUtils.getMainHallBoat() : BigResPathUtils.getMainHallBg(i + 1);
    }
  }

  /** Up and down the canal, below all bridges. */
  private sail(boat: Node): void {
    const far = this.ui.bgBox.width + boat.width;
    const go = (to: number): void => {
      boat.scaleX = to > boat.x ? 1 : -1;
      tween(boat, { x: to }, Math.abs(to - boat.x) / BOAT_SPEED, { done: () => go(to > 0 ? -boat.width : far) });
    };
    go(-boat.width);
  }

  // The shops

  private building(id: number): Image {
    return (this.ui as unknown as Record<string, Image>)[`building${id}`]!;
  }
  private plate(id: number): MainBuildingNameItem {
    return (this.ui as unknown as Record<string, MainBuildingNameItem>)[`uiBuilding${id}`]!;
  }
  private box(id: number): Node {
    return (this.ui as unknown as Record<string, Node>)[`boxBuilding${id}`]!;
  }

  private postInitIndustry(): void {
    for (const id of BUILDINGS) this.showPlate(id);
    this.ui.addScript(StreetPeople).fill(this.ticks.size);
  }

  private showPlate(id: number): void {
    const shop = BuildingProxy.re.getIndustryInfoVO(id);
    const row = BuildingRefMgr.it.getBuildingRefById(id);
    if (!shop || !row) {
      GameLog.error(`数据错误，错误refId为****${id}****请检查`);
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

  // Money that rises over an open shop

  private addBuildInexactEnunciation(id: number): void {
    const amount = (FightUtil.getBuildingDollarProfit(id) / 60) * TICK_SECONDS;
    const known = this.ticks.get(id);
    const label = known ?? this.ui.boxWordAnimation.addChild(new BuildingWordAnimation());
    label.originNum = amount;
    if (known) return;
    this.ticks.set(id, label);
    const box = this.box(id);
    label.name = `labInexactEnunciation${id}`;
    label.pos(box.x + box.width / 2, box.y + ROOF);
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
      .wait(TICK_SECONDS * 1000 - 1800);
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

  // Taps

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
    if (!shop) {
      GameLog.error('数据错误,请检查', id);
      return;
    }
    const view = shop.isOpen ? IndustryMain : BuildingBuildlDialog;
    if (tap) BeMgr.it.bindView(view.NAME, BeTransVO.create(tap.target));
    ViewMgr.it.push(view, shop.isOpen ? [id, 'MainHallView', this.openFrom] : [id, 'MainHallView']);
    this.openFrom = '';
  }

  private onShowBuildingDetail(body: number | readonly [number, string?]): void {
    Global.isPlayingFire = false;
    const [id, source = ''] = typeof body === 'number' ? [body] : body;
    this.openFrom = source;
    if (BuildingRefMgr.it.getBuildingRefById(id)) this.clickBuild(id);
  }

  /** A new shop opens its doors. */
  private effectShow(id: number): void {
    this.postInitIndustry();
    const effects = [
      EffectParams.create('building/opening/dpkz_01', OPENING, 'lighter'),
      EffectParams.create('building/opening/dpkz_02', OPENING),
    ];
    EffectHelper.playSpineBatch(effects, this.box(id));
  }

  private guideMainPanelTouchMove(name: string): void {
    const { mainPanel, bg, bgBox } = this.ui;
    const node = (this.ui as unknown as Record<string, Node | undefined>)[name];
    const half = mainPanel.width / 2;
    const at = node?.parent ? bg.globalToLocal(node.parent.localToGlobal(node)).x : bgBox.width;
    mainPanel.scrollTo(at * bg.scaleX - half + 40, 0);
  }

  // The tab

  selectCurrentTab(): void {
    this.select(true);
    this.playMusic();
  }
  unSelectCurrentTab(): void {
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
    if (on) {
      Global.curMainCityTab = MAIN_CITY_SHOP_TAB;
      this.getAssets();
      this.playMusic();
      EventCenter.eventAll(NotifyName.SHOW_MAIN_CITY_EFFECT);
    } else this.clearAssets();
  }

  private playMusic(): void {
    MusicManager.ins().playMusicById(eBackgroundMusic.Building);
  }

  protected override onClose(): void {
    for (const line of this.timelines.values()) line.destroy();
    for (const id of BUILDINGS) this.release(id);
    this.glow.destroy();
    RPMgr.removeAllChildNode(RPPathMgr.fnId(EFnId.mainShop));
  }
}
