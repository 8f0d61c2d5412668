import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { type RPExt, RPMgr } from '#data/redpoint/RPMgr';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { eBUILDING_DIRECTION, eBUILDING_WORKER_NUM } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CGuideUid } from '#framework/enums/guide';
import { type Listens, on } from '#framework/facade/Bodies';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { MusicManager } from '#kit/sound/MusicManager';
import { ask, open } from '#kit/view/tap';
import { platformHooks } from '#platform/hooks';
import { CmdCode } from '#protocol/codes';
import type { CmdFlowerGiftVO } from '#protocol/net';
import { IndustryMainUI } from '#ui/industry/IndustryMain';
import { BuildingProxy } from '../../building/BuildingProxy';
import { IndustryLevelRefMgr, WorkerPriceRefMgr } from '../../building/BuildingRefs';
import { affordableWorkers, hiringCost } from '../../building/BuildingRules';
import { BuildingUtil } from '../../building/BuildingUtil';
import { settleCtrl } from '../../building/badges';
import { giversOf } from '../../building/FlowerRules';
import type { IndustryInfoVO } from '../../building/IndustryInfoVO';
import { IndustryProxy } from '../../building/IndustryProxy';
import { holdRepeat } from '../../building/view/holdRepeat';
import { FightUtil } from '../../fight/FightUtil';
import { GuildProxy } from '../../guild/GuildProxy';
import { LuckyCatRefMgr } from '../../luckyCat/LuckyCatRefMgr';
import { ERankClassifyType } from '../../rank/RankRefs';
import type { IndustryScene } from '../interior';
import { IndustryDecorate } from './IndustryDecorate';
import { IndustrySceneScript } from './IndustrySceneScript';
import { IndustrySettle } from './IndustrySettle';
import { IndustryUtils } from './IndustryUtils';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    /** A place of the room whose furniture she wants to choose. */
    [NotifyName.IndustrySceneClickSlot]: number;
  }
}

export type IndustryArgs = readonly [building: number, source?: string, origin?: string];

const { DOLLAR, RENOWN } = eCURRENCY_INITIAL_TYPE;
/** "No more workers at this level." */
const NO_ROOM = 1005;
const SWITCH_MS = 500;
const FOLDED = 148;
const UNFOLDED = 236;
const TRAIL_MS = 500;
const ZOOM_STEP = 10;
/** What the furniture covers of the room, beyond the bar at the lower edge. */
const LOWER_PART = 350;
/** Badges sit on the corners of round buttons; here on that of a wide one. */
const ON_WIDE_BUTTON: RPExt = {
  callback: (icon) => {
    icon.right = 30;
    icon.top = 20;
  },
};

/** Inside a shop: she watches customers come and go, hires, and goes on to the next shop. */
export class IndustryMain extends view(IndustryMainUI, EFnId.industry)<IndustryArgs> {
  private _industryRefId = 0;
  private _curScene: IndustryScene | null = null;
  private _miniScale = 1;
  private _curScale = 1;
  private _isOpen = false;
  private _lastSwitchTime = 0;
  private _sidePanel: Node | null = null;
  private newcomer: Node | null = null;

  protected override listens(): Listens {
    const { BuildingFurnitureUnlock, BuildingFurnitureUnlockBc, IndustryInfoBc, WorkerTenCount } = CmdCode;
    return {
      ...on([NotifyName.FIGHT_ATTR_CHANGE, WorkerTenCount, IndustryInfoBc], this.updateData),
      ...on([BuildingFurnitureUnlock, BuildingFurnitureUnlockBc, NotifyName.IndustryFlowerEnd], this.updateData),
      ...on([CmdCode.ItemBc, NotifyName.ITEM_FREQUENTLY_CHANGED], this.refreshCur),
      [CmdCode.IndustryRecruitment]: this.numberAni,
      [NotifyName.IndustryFlowersCome]: this.greet,
      [NotifyName.IndustryScenePoint]: ([x, y]) => this.scrollTo({ x, y }),
      [NotifyName.IndustrySceneClickSlot]: (slot) => this.showDecorate(slot),
      [NotifyName.BUILDING_OPEN_APPOINTMENT]: this.openAppointment,
      [NotifyName.IndustrySettleClose]: () => this.showArrows(),
      [NotifyName.IndustryDecorateClose]: () => {
        this.ui.panel.bottom -= LOWER_PART;
        this.showArrows();
      },
    };
  }

  private get shop(): IndustryInfoVO {
    return BuildingProxy.re.getIndustryInfoVO(this._industryRefId)!;
  }
  private get maxWorkers(): number {
    return GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0;
  }
  private get wanted(): number {
    const isTen = GlobalData.player.buildingTenCount > 0 || UserLocalStore.getZhaoMuState();
    return isTen ? eBUILDING_WORKER_NUM.tween : eBUILDING_WORKER_NUM.one;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.labNumber.addScript(CommonLabelEffectScript);
    ui.lbMoneySpeed.addScript(CommonLabelEffectScript);
    ui.btnExtend.on('click', this, () => open(ui.btnExtend, 'BuildingExtensionDialog', [this._industryRefId]));
    ui.btnInfoTips.on('click', this, () => open(ui.btnInfoTips, 'BuildingProfitDetailsDialog', [this._industryRefId]));
    ui.btnOpen.on('click', this, () => this.unfold(!this._isOpen));
    ui.imgTen.on('click', this, this.switchTen);
    ui.imgLeftArrow.on('click', this, this.clickSwitchBuilding, [eBUILDING_DIRECTION.left]);
    ui.imgRightArrow.on('click', this, this.clickSwitchBuilding, [eBUILDING_DIRECTION.right]);
    ui.slider.on('change', this, this.zoom);
    // The upper end of the slider is its least value.
    ui.btnAdd.on('click', this, () => this.stepZoom(-ZOOM_STEP));
    ui.btnReduce.on('click', this, () => this.stepZoom(ZOOM_STEP));
    holdRepeat(ui.btnExtension, () => this.hire());
    ui.btnSettle.on('click', this, () => this.showSettle());
    ui.btnDecorate.on('click', this, () => this.showDecorate());
    ui.btnFlower.on('click', this, () => open(ui.btnFlower, 'IndustryGiveFlower', [this._industryRefId]));
    ui.btnRank.on('click', this, () => {
      const { rankType = 0 } = this.shop.buildBaseInfoVO.ref ?? {};
      open(ui.btnRank, 'IndustryRankDialog', [rankType, ERankClassifyType.Industry]);
    });
    this.unfold(false);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { btnExtension, btnClose, imgTen, btnExtend, btnSettle, btnDecorate } = this.ui;
    /** Something in the panel over the lower edge, while it is there. */
    const within =
      <P extends Node>(Panel: new () => P, part: (panel: P) => Node | null | undefined) =>
      () =>
        this._sidePanel instanceof Panel && !this._sidePanel.destroyed ? part(this._sidePanel) : null;
    this.setGuideUI(CGuideUid.uid20, btnDecorate);
    this.setGuideUI(
      CGuideUid.uid21,
      within(IndustryDecorate, ({ listTab }) => listTab.getCell(2)),
    );
    this.setGuideUI(
      CGuideUid.uid22,
      within(IndustryDecorate, ({ list }) => list.getCell(0)?.price.btnBuy),
    );
    this.setGuideUI(
      CGuideUid.uid24,
      within(IndustryDecorate, ({ listTab }) => listTab.getCell(3)),
    );
    this.setGuideUI(
      CGuideUid.uid25,
      within(IndustryDecorate, ({ btnClose: close }) => close),
    );
    this.setGuideUI(CGuideUid.uid44, btnSettle);
    this.setGuideUI(
      CGuideUid.uid45,
      within(IndustrySettle, ({ listCharacter }) => listCharacter.getCell(0)),
    );
    this.setGuideUI(CGuideUid.uid26, btnExtension);
    this.setGuideUI(CGuideUid.uid27, btnClose);
    this.setGuideUI(CGuideUid.uid35, imgTen);
    this.setGuideUI(CGuideUid.uid49, btnExtend);
  }

  /** Whenever it opens, and also when it is asked for another shop. */
  protected override updateUI(): void {
    this.enter(this.args[0]);
    this.updateScene();
  }

  /** A shop that nobody looks at rests. */
  override setVisible(on: boolean): void {
    super.setVisible(on);
    this.playSound(on);
    const script = this._curScene?.findScript(IndustrySceneScript);
    if (on) void script?.wake();
    else script?.rest();
  }

  protected override onClose(): void {
    this.playSound(false);
  }

  /** What goes on in this shop can be heard, far behind the music. */
  private playSound(on: boolean): void {
    const name = `shop${this._industryRefId}`;
    MusicManager.ins().stopSound(name);
    if (on) MusicManager.ins().playSound(name, true);
  }

  private enter(building: number): void {
    this.playSound(false);
    this._industryRefId = building;
    this.playSound(true);
    for (const label of [this.ui.labNumber, this.ui.lbMoneySpeed]) label.getScript(CommonLabelEffectScript).forget();
    this._sidePanel?.destroy();
    this.ui.btnLuckyCat.show(building);
    this.ui.viewRes.dataSource = LuckyCatRefMgr.it.getBuildingCatRef(building)?.levelItemId ?? 0;
    this.addRedPoint();
    this.updateData();
  }

  private addRedPoint(): void {
    const { btnSettle, btnExtension, btnDecorate, btnExtend, btnLuckyCat } = this.ui;
    const path = (name: string): string => settleCtrl.path(this._industryRefId, name);
    RPMgr.setNode(btnSettle, path('Settle'));
    RPMgr.setNode(btnExtension, path('Extension'), undefined, ON_WIDE_BUTTON);
    RPMgr.setNode(btnDecorate, path('Decorate'));
    RPMgr.setNode(btnExtend, path('Extend'));
    RPMgr.setNode(btnLuckyCat, path('LuckyCat'));
  }

  /** Whoever brings flowers into this shop is greeted. Nobody comes between her and the guide. */
  private greet(flowers: readonly CmdFlowerGiftVO[]): void {
    const here = flowers.filter(({ buildingId }) => buildingId === this._industryRefId);
    const isCalm = ViewMgr.it.getTop() === this && !platformHooks.isShownAround();
    if (here.length > 0 && isCalm) ViewMgr.it.push('IndustryGiveFlowerTips', giversOf(here));
  }

  private updateData(): void {
    const { ui, shop, maxWorkers, _industryRefId: building } = this;
    const { ref, level, industryLevelRef } = shop.buildBaseInfoVO;
    const income = FightUtil.getBuildingDollarProfit(building);
    ui.lblName.text = ref!.name;
    ui.lbLevel.text = `Lv.${level}`;
    ui.lbMoneySpeed.text = `${MathUtil.brief(income)}/${Language.p159}`;
    ui.lbMoneySpeed.getScript(CommonLabelEffectScript).updateNumber(income);
    ui.labNumber.text = `${shop.workerNum}/${maxWorkers}`;
    ui.labNumber.getScript(CommonLabelEffectScript).updateNumber(shop.workerNum);
    ui.lblScore.text = `${Language.decoration} ${MathUtil.brief(IndustryProxy.re.getDecorationValue(building))}`;
    ui.lblMultiple.text = `${industryLevelRef?.buffMultiple ?? 1}${Language.p82}`;
    ui.btnExtend.visible = IndustryLevelRefMgr.it.getIndustryLevelRefById(level + 1) !== null;
    ui.imgCheck.selected = this.wanted > 1;
    this.refreshCur();
  }

  /** With nobody left to hire, the last price stays. */
  private refreshCur(): void {
    const prices = WorkerPriceRefMgr.it.pricesOf(this._industryRefId);
    const discount = GuildProxy.re.getHiringDiscount(this._industryRefId);
    const price = hiringCost(prices, this.shop.workerNum, this.wanted, discount) || (prices.at(-1) ?? 0);
    this.ui.labWorketNum.text = MathUtil.brief(price);
  }

  private unfold(on: boolean): void {
    const { imgInfo, btnOpen, boxMore, imgArrow } = this.ui;
    this._isOpen = on;
    imgInfo.height = on ? UNFOLDED : FOLDED;
    btnOpen.top = imgInfo.top + imgInfo.height - 6;
    boxMore.visible = on;
    imgArrow.rotation = on ? -90 : 90;
  }

  // The room

  private updateScene(keepsZoom = false): void {
    const { panel, slider } = this.ui;
    this._curScene?.destroy();
    const scene = IndustryUtils.getScene(this._industryRefId);
    this._curScene = scene;
    if (!scene) return;
    this._miniScale = Math.min(1, panel.height / scene.height);
    if (!keepsZoom) {
      slider.value = 50;
      this._curScale = this.scaleAt(50);
    }
    panel.addChild(scene.scale(this._curScale));
    this.scrollTo({ x: scene.width / 2, y: 0 });
  }

  private scaleAt(value: number): number {
    return 1 - ((1 - this._miniScale) * value) / 100;
  }

  private stepZoom(by: number): void {
    this.ui.slider.value += by;
  }

  /** What is in the middle of the screen stays there. */
  private zoom(value: number): void {
    const { _curScene: scene } = this;
    const { panel } = this.ui;
    if (!scene) return;
    const middle = scene.globalToLocal(panel.localToGlobal({ x: panel.width / 2, y: panel.height / 2 }));
    this._curScale = this.scaleAt(value);
    scene.scale(this._curScale);
    this.scrollTo(middle);
  }

  private scrollTo({ x, y }: XY): void {
    const { panel } = this.ui;
    panel.scrollTo(x * this._curScale - panel.width / 2, y * this._curScale - panel.height / 2);
  }

  private clickSwitchBuilding(direction: eBUILDING_DIRECTION): void {
    const now = TimerUtils.serverTime;
    if (now - this._lastSwitchTime < SWITCH_MS) return;
    this._lastSwitchTime = now;
    const building = BuildingUtil.getSwitchBuilding(this._industryRefId, direction);
    if (building === this._industryRefId) return;
    this.enter(building);
    this.updateScene(true);
  }

  // What lies over the lower edge: who works here, and the furniture

  private showSettle(): void {
    this.showPanel(() => IndustrySettle.create(this._industryRefId));
  }

  /** The room ends above the furniture, so that all of it can be seen. */
  private showDecorate(slot = 0): void {
    this.showPanel(() => {
      this.ui.panel.bottom += LOWER_PART;
      return IndustryDecorate.create(this._industryRefId, slot);
    });
  }

  private showPanel(create: () => Node): void {
    this._sidePanel?.destroy();
    this.showArrows(false);
    this._sidePanel = this.ui.addChild(create());
  }

  private showArrows(on = true): void {
    const { imgLeftArrow, imgRightArrow } = this.ui;
    for (const arrow of [imgLeftArrow, imgRightArrow]) arrow.visible = on;
  }

  private openAppointment(): void {
    ViewMgr.it.push('TalentAppointmentDialog', [this._industryRefId]);
  }

  // The people who work here

  private switchTen(): void {
    const isTen = this.wanted === eBUILDING_WORKER_NUM.one;
    ask(this.ui.imgTen, async () => {
      await BuildingProxy.re.sendWorkerTenCount(isTen ? 1 : 0);
      UserLocalStore.setZhaoMuState(isTen);
      this.updateData();
    });
  }

  /** False when there is no point in trying again at once. */
  private hire(): boolean {
    const { _industryRefId: building, shop, maxWorkers } = this;
    const { workerNum } = shop;
    if (workerNum >= maxWorkers) {
      gameHooks.showTips(NO_ROOM);
      ItemUtils.showItemGetWay(RENOWN);
      return false;
    }
    if (WorkerPriceRefMgr.it.workNumIsMax(building, workerNum)) {
      gameHooks.showTips(Language.p272);
      return false;
    }
    const money = ItemProxy.re.getCount(DOLLAR);
    const prices = WorkerPriceRefMgr.it.pricesOf(building);
    const discount = GuildProxy.re.getHiringDiscount(building);
    const affordable = affordableWorkers(prices, workerNum, this.wanted, money, discount);
    if (affordable === 0) {
      ItemUtils.moneyNotEnough();
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, DOLLAR);
      return false;
    }
    const count = Math.min(affordable, maxWorkers - workerNum);
    ask(this.ui.btnExtension, () => {
      this._playSkeleton();
      return BuildingProxy.re.sendIndustryRecruitment(building, count);
    });
    return true;
  }

  private middleOf(node: Node): XY {
    return this.ui.globalToLocal(node.localToGlobal({ x: node.width / 2, y: node.height / 2 }));
  }

  /** Whoever was hired shows up beside the number. */
  private numberAni(): void {
    const { ui } = this;
    this.newcomer?.destroy();
    const at = this.middleOf(ui.playerNumTxtBox);
    this.newcomer = EffectHelper.playOnceAtlas(EffectParams.create('building/PeopelAdd', at), ui);
  }

  /** A star flies from the button to the number of workers; it ends with the view at the latest. */
  private _playSkeleton(): void {
    const { ui } = this;
    const [from, to] = [this.middleOf(ui.btnExtension), this.middleOf(ui.playerNumTxtBox)];
    const fly = (star: Node): void => {
      star.rotation = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
      tween(star, { x: to.x, y: to.y }, TRAIL_MS, { done: () => star.destroy() });
    };
    EffectHelper.playSpine(EffectParams.create('tuowei/tuowei', from, '', true), ui, null, fly);
  }
}
