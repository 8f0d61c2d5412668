import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { iconAttributes } from '#features/partners/companion/attributeLines';
import type { OwnerButton } from '#features/partners/companion/view/item/OwnerLine';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { VehicleDetailViewType } from '#framework/enums/vehicles';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VehicleDetailViewUI } from '#ui/vehicle/VehicleDetailView';
import { canInscribe, RPVehiclePath } from '../badges';
import { VehicleProxy } from '../VehicleProxy';
import type { VehicleRef } from '../VehicleRefs';
import type { Vehicle } from '../VehicleRules';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import { showEcho } from './showEcho';
import { VehiclePage } from './VehiclePage';

type Args = readonly [mode: VehicleDetailViewType, row: VehicleRef, vehicle?: Vehicle];

const { ALUMINIUM: IRON } = eCURRENCY_INITIAL_TYPE;
const { INFO } = VehicleDetailViewType;
/** Checkboxes that let the player upgrade a vehicle by several levels at once, and the number of levels. */
const LEVEL_STEPS = [
  ['checkTen', 10],
  ['checkHundred', 100],
] as const;

/** Shows one of the player's vehicles with its partner and upgrades, or just a type of vehicle. */
export class VehicleDetailView extends view(VehicleDetailViewUI, eOpenRefId.vehicle, VehiclePage)<Args> {
  private step = 1;
  /** If true, the arrows page through vehicles that partners use, otherwise through idle vehicles. */
  private isCarried = false;

  protected override listens(): EventHandlers {
    const { ItemBc, VehicleInfoList, VehicleLevelUp, VehicleReset, VehicleRefinementConfirm } = CmdCode;
    return {
      ...onAny([ItemBc, VehicleInfoList, VehicleLevelUp, VehicleReset, VehicleRefinementConfirm], this.refresh),
      [NotifyName.CLOSE_VEHICLE_EPIGRAPH]: this.refresh,
      [CmdCode.VehiclePutOnOrTakeOff]: ({ uniqueId, operatorType }) => {
        const vehicle = VehicleProxy.re.getVehicleInfoByUniqueId(uniqueId);
        if (operatorType && vehicle) this.open(vehicle);
        else this.destroy();
      },
    };
  }

  private get isInfo(): boolean {
    return this.args[0] === INFO;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    for (const [box, count] of LEVEL_STEPS) {
      ui[box].bind({ get: () => this.step === count, set: (isOn) => this.selectStep(isOn ? count : 1) });
    }
    ui.btnEnhance.clickHandler = () => this.enhance();
    this.setGuideUI(CGuideUid.uid85, ui.btnEnhance);
    ui.btnReset.on('click', this, this.reset);
    ui.btnRefit.on('click', this, () => VehicleUtil.showVehicleRefitView(this.id));
    ui.btnEpigraph.on('click', this, () => VehicleUtil.showVehicleEpigraphView(this.id));
  }

  protected override updateUI(): void {
    const [, row, vehicle] = this.args;
    this.isCarried = !!vehicle && !rules.isIdle(vehicle);
    const { boxGrow, btnReset, owner } = this.ui;
    boxGrow.visible = btnReset.visible = owner.visible = !this.isInfo;
    this.open(vehicle ?? { itemRefId: row.id, level: 1 });
  }

  protected override finalClose(): void {
    AppFacade.it.sendNotification(NotifyName.postCloseTalentTrainingDialog);
  }

  protected override get others(): readonly Vehicle[] {
    return this.isInfo ? [] : VehicleProxy.re.getVehicleByIsEquip(this.isCarried);
  }

  protected override turned(): void {
    const { ui, one } = this;
    const talent = one.talentRefId ?? 0;
    RPMgr.setNode(ui.btnEnhance, RPVehiclePath.enhance(talent));
    RPMgr.setNode(ui.btnRefit, RPVehiclePath.refit(talent));
    RPMgr.setNode(ui.btnEpigraph, RPVehiclePath.epigraph(talent));
  }

  protected override refresh(): void {
    super.refresh();
    this.showOwner(this.ui.imgOwner);
    const { ui, one, step } = this;
    const { itemRefId: kind = 0, level = 0 } = one;
    const cap = this.isInfo ? this.row.maxEnhanceLevel : VehicleUtil.getMaxEnhanceLevel(kind!);
    ui.txtLevel.text = `Lv.${this.isInfo ? cap : level}`;
    ui.lbProgress.text = this.isInfo ? '' : `${level}/${cap}`;
    ui.bar.value = this.isInfo ? 1 : level! / Math.max(1, cap);
    showEcho(ui.panelEff, this.isInfo ? '' : rules.activeEchoStage(one)?.effName);
    ui.btnRefit.visible = !this.isInfo && rules.canRefit(kind!);
    ui.btnRefit.gray = !VehicleProxy.re.takesRefits(one);
    ui.btnEpigraph.visible = !this.isInfo && canInscribe(one);
    if (this.isInfo) {
      ui.listFact.array = iconAttributes(rules.attributes(kind!, level!));
      return;
    }
    const next = Math.min(cap, level! + step);
    ui.listFact.array = iconAttributes(rules.attributes(kind!, level!, one), rules.attributes(kind!, next, one));
    const iron = rules.levelsCost(kind!, level!, next)[0]?.count ?? 0;
    ui.labCurNum.show(new ItemVO(IRON, iron));
    // The gray button can still be tapped: a tip then explains why the vehicle can't be upgraded further.
    ui.btnEnhance.gray = level! >= cap;
    ui.btnReset.gray = level === 0 || !rules.isIdle(one);
    ui.owner.show(TalentProxy.re.getTalentInfoVO(one.talentRefId ?? 0), this.ownerButtons());
  }

  private get id(): number {
    return longToNumber(this.one.uniqueId);
  }

  private ownerButtons(): OwnerButton[] {
    const talent = this.one.talentRefId ?? 0;
    if (talent === 0) {
      return [{ label: Language.p803, go: (button) => VehicleUtil.selectTalentAndEquip(this.id, button) }];
    }
    const hand = (button: Node, id: number, isGiven: boolean) =>
      void submit(button, () => VehicleProxy.re.requestVehiclePutOnOrTakeOff(talent, id, isGiven));
    return [
      { label: Language.putDown, go: (button) => hand(button, this.id, false) },
      {
        label: Language.p802,
        badge: RPVehiclePath.change(talent),
        go: (button) => VehicleUtil.showVehicleSelectView(talent, (id) => hand(button, id, true)),
      },
    ];
  }

  private selectStep(step: number): void {
    this.step = step;
    for (const [box] of LEVEL_STEPS) this.ui[box].refresh();
    this.refresh();
  }

  private enhance(): void {
    const { itemRefId: kind = 0, level = 0 } = this.one;
    const { languageVehicle } = Language;
    const cap = VehicleUtil.getMaxEnhanceLevel(kind!);
    if (level! > 0 && level! >= cap) {
      const waitsForHer = (GlobalData.player.playerLevelRef?.maxVehicleLevel ?? 0) < this.row.maxEnhanceLevel;
      const { vehicleIsMaxIdentityLimit, vehicleIsMaxEnhancedLimit } = languageVehicle;
      gameHooks.showTips(waitsForHer ? vehicleIsMaxIdentityLimit : vehicleIsMaxEnhancedLimit);
      return;
    }
    let levels = Math.min(this.step, cap - level!);
    while (levels > 0 && !VehicleUtil.isAluminiumEnough(kind!, level!, level! + levels)) levels--;
    if (levels === 0) {
      const [material] = VehicleUtil.getEnhanceCost(kind!, level!);
      gameHooks.showTips(languageVehicle.vehicleNoEnoughEnhanceMaterial);
      flashCounter(material?.itemRefId ?? IRON);
      ItemUtils.showItemGetWay(material?.itemRefId ?? IRON);
      return;
    }
    void submit(this.ui.btnEnhance, () => VehicleProxy.re.requestVehicleLevelUp(this.id, level! + levels));
  }

  private reset(): void {
    const { btnReset } = this.ui;
    const { languageVehicle } = Language;
    if (!rules.isIdle(this.one)) gameHooks.showTips(languageVehicle.vehicleIsEquipped);
    else if (this.one.level === 0) gameHooks.showTips(languageVehicle.vehicleNotEnhanced);
    else {
      pushView(btnReset, 'TalentRebuildDialog', {
        refund: ItemUtils.goods2itemList(rules.refund(this.one)),
        text: languageVehicle.vehicleResetTips,
        kept: languageVehicle.refitStays,
        confirm: () => submit(btnReset, () => VehicleProxy.re.requestVehicleReset(this.id)),
      });
    }
  }
}
