import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { IndustryLevelRefMgr } from '#features/business/building/BuildingRefs';
import { BuildingUtil } from '#features/business/building/BuildingUtil';
import { shopPartnersBadges } from '#features/business/building/badges';
import { giverNames } from '#features/business/building/FlowerRules';
import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { LuckyCatRefMgr } from '#features/business/luckyCat/LuckyCatRefMgr';
import { ERankClassifyType } from '#features/contests/rank/RankRules';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eBUILDING_DIRECTION } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid, type GuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { whenIdle } from '#framework/view/whenIdle';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { MusicManager } from '#kit/sound/MusicManager';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdFlowerGiftVO } from '#protocol/net';
import { IndustryMainUI } from '#ui/industry/IndustryMain';
import { Hiring } from './Hiring';
import { IndustryDecorate } from './IndustryDecorate';
import { IndustrySettle } from './IndustrySettle';
import { Room } from './Room';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Id of the furniture slot for which the furniture panel opens. */
    [NotifyName.IndustrySceneClickSlot]: number;
  }
}

/** Shop id. `source` and `origin` say from where the player opened the shop; `IndustryMain` ignores them. */
export type IndustryArgs = readonly [building: number, source?: string, origin?: string];

const SWITCH_MS = 500;
const FOLDED = 148;
const UNFOLDED = 236;
const ZOOM_STEP = 10;
/** Height in pixels by which the furniture panel shortens the room. */
const LOWER_PART = 350;
/** Inside view of a shop, where the player watches customers, hires workers and switches to other shops. */
export class IndustryMain extends view(IndustryMainUI, EFnId.industry)<IndustryArgs> {
  private _industryRefId = 0;
  private _isOpen = false;
  private _lastSwitchTime = 0;
  private _sidePanel: Node | null = null;
  private hiring!: Hiring;
  private room!: Room;

  protected override listens(): EventHandlers {
    const { BuildingFurnitureUnlock, BuildingFurnitureUnlockBc, IndustryInfoBc, WorkerTenCount } = CmdCode;
    return {
      ...onAny([NotifyName.FIGHT_ATTR_CHANGE, WorkerTenCount, IndustryInfoBc], this.updateData),
      ...onAny([BuildingFurnitureUnlock, BuildingFurnitureUnlockBc, NotifyName.IndustryFlowerEnd], this.updateData),
      // A higher player level makes room for more workers.
      [CmdCode.LevelUpBc]: this.updateData,
      ...onAny([CmdCode.ItemBc, NotifyName.ITEM_FREQUENTLY_CHANGED], () => this.hiring.showPrice()),
      [CmdCode.IndustryRecruitment]: () => this.hiring.welcome(),
      [NotifyName.IndustryFlowersCome]: this.greet,
      [NotifyName.IndustryScenePoint]: ([x, y]) => this.room.scrollTo({ x, y }),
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

  protected override onInitUI(): void {
    const { ui } = this;
    this.hiring = new Hiring(ui, () => this._industryRefId);
    this.room = new Room(ui.panel, ui.slider);
    ui.lbMoneySpeed.addScript(CommonLabelEffectScript);
    ui.btnExtend.on('click', this, () => pushView(ui.btnExtend, 'BuildingExtensionDialog', [this._industryRefId]));
    ui.btnInfoTips.on('click', this, () =>
      pushView(ui.btnInfoTips, 'BuildingProfitDetailsDialog', [this._industryRefId]),
    );
    ui.btnOpen.on('click', this, () => this.unfold(!this._isOpen));
    ui.imgLeftArrow.on('click', this, this.clickSwitchBuilding, [eBUILDING_DIRECTION.left]);
    ui.imgRightArrow.on('click', this, this.clickSwitchBuilding, [eBUILDING_DIRECTION.right]);
    ui.btnAdd.on('click', this, () => this.room.step(-ZOOM_STEP));
    ui.btnReduce.on('click', this, () => this.room.step(ZOOM_STEP));
    ui.btnSettle.on('click', this, () => this.showSettle());
    ui.btnDecorate.on('click', this, () => this.showDecorate());
    ui.btnFlower.on('click', this, () => pushView(ui.btnFlower, 'IndustryGiveFlower', [this._industryRefId]));
    ui.btnRank.on('click', this, () => {
      const { rankType = 0 } = this.shop.buildBaseInfoVO.ref ?? {};
      pushView(ui.btnRank, 'IndustryRankDialog', [rankType, ERankClassifyType.Industry]);
    });
    this.unfold(false);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { btnExtension, btnClose, imgTen, btnExtend, btnSettle, btnDecorate } = this.ui;
    /** Creates a getter for a node in the bottom panel `Panel`. The getter returns null while that panel is closed. */
    const within =
      <P extends Node>(Panel: new () => P, part: (panel: P) => Node | null | undefined) =>
      () =>
        this._sidePanel instanceof Panel && !this._sidePanel.destroyed ? part(this._sidePanel) : null;
    const { uid20, uid21, uid22, uid24, uid25, uid26, uid27, uid35, uid44, uid45, uid49 } = CGuideUid;
    this.setGuideUI(uid20, btnDecorate);
    this.setGuideUI(uid26, btnExtension);
    this.setGuideUI(uid27, btnClose);
    this.setGuideUI(uid35, imgTen);
    this.setGuideUI(uid44, btnSettle);
    this.setGuideUI(uid49, btnExtend);
    const inDecorate: readonly (readonly [GuideUid, (panel: IndustryDecorate) => Node | null | undefined])[] = [
      [uid21, ({ listTab }) => listTab.getCell(2)],
      [uid22, ({ list }) => list.getCell(0)?.price.btnBuy],
      [uid24, ({ listTab }) => listTab.getCell(3)],
      [uid25, ({ btnClose: close }) => close],
    ];
    for (const [id, part] of inDecorate) this.setGuideUI(id, within(IndustryDecorate, part));
    const firstPlace = within(IndustrySettle, ({ listCharacter }) => listCharacter.getCell(0));
    this.setGuideUI(uid45, firstPlace);
  }

  /** Called when the view opens, and again when it's requested for another shop. */
  protected override updateUI(): void {
    this.enter(this.args[0]);
    this.room.show(this._industryRefId);
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    this.playSound(on);
  }

  protected override onClose(): void {
    this.playSound(false);
  }

  /** Starts or stops the background sound of this shop. */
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
    const path = (name: string): string => shopPartnersBadges.path(this._industryRefId, name);
    RPMgr.setNode(btnSettle, path('Settle'));
    RPMgr.setNode(btnExtension, path('Extension'));
    RPMgr.setNode(btnDecorate, path('Decorate'));
    RPMgr.setNode(btnExtend, path('Extend'));
    RPMgr.setNode(btnLuckyCat, path('LuckyCat'));
  }

  /** Shows which friends have just brought flowers to this shop. Does nothing during the tutorial guide. */
  private greet(flowers: readonly CmdFlowerGiftVO[]): void {
    const here = flowers.filter(({ buildingId }) => buildingId === this._industryRefId);
    const isHere = (): boolean => ViewMgr.it.getTop() === this;
    if (here.length === 0 || !isHere() || gameHooks.isGuided()) return;
    // Wait until the dialog with the friends' names can open without interrupting the player.
    whenIdle(
      () => !isHere() || ViewMgr.it.isFree,
      () => isHere() && ViewMgr.it.push('IndustryGiveFlowerTips', giverNames(here)),
    );
  }

  private updateData(): void {
    const { ui, shop, _industryRefId: building } = this;
    const { ref, level, industryLevelRef } = shop.buildBaseInfoVO;
    const income = FightUtil.getBuildingDollarProfit(building);
    ui.lblName.text = ref!.name;
    ui.lbLevel.text = `Lv.${level}`;
    ui.lbMoneySpeed.text = `${MathUtil.brief(income)}/${Language.p159}`;
    ui.lbMoneySpeed.getScript(CommonLabelEffectScript).updateNumber(income);
    ui.lblScore.text = `${Language.decoration} ${MathUtil.brief(IndustryProxy.re.getDecorationValue(building))}`;
    ui.lblMultiple.text = `${industryLevelRef?.buffMultiple ?? 1}${Language.p82}`;
    ui.btnExtend.visible = IndustryLevelRefMgr.it.getIndustryLevelRefById(level + 1) !== null;
    this.hiring.update();
  }

  private unfold(on: boolean): void {
    const { imgInfo, btnOpen, boxMore, imgArrow } = this.ui;
    this._isOpen = on;
    imgInfo.height = on ? UNFOLDED : FOLDED;
    btnOpen.top = imgInfo.top + imgInfo.height - 6;
    boxMore.visible = on;
    imgArrow.rotation = on ? -90 : 90;
  }

  private clickSwitchBuilding(direction: eBUILDING_DIRECTION): void {
    const now = TimerUtils.serverTime;
    if (now - this._lastSwitchTime < SWITCH_MS) return;
    this._lastSwitchTime = now;
    const building = BuildingUtil.getSwitchBuilding(this._industryRefId, direction);
    if (building === this._industryRefId) return;
    this.enter(building);
    this.room.show(building, true);
  }

  private showSettle(): void {
    this.showPanel(() => IndustrySettle.create(this._industryRefId));
  }

  /** Opens the furniture panel, and shortens the room so that the panel doesn't cover it. */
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
}
