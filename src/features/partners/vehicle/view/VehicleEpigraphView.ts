import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { shortAttributeName } from '#features/partners/fight/attributes';
import { getEchoOrderColor } from '#framework/enums/colours';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type VehicleDetailViewType, VehicleEpigraphType } from '#framework/enums/vehicles';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleEpigraphViewUI } from '#ui/vehicle/VehicleEpigraphView';
import { RPVehiclePath } from '../badges';
import { VehicleProxy } from '../VehicleProxy';
import { VehicleInscriptionLevelRefMgr, VehicleInscriptionRefMgr, type VehicleRef } from '../VehicleRefs';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import type { VehicleEpigraphItem } from './item/VehicleEpigraphItem';
import { showEcho } from './showEcho';
import { VehiclePage } from './VehiclePage';

const { cl, cx, cj, cz } = VehicleEpigraphType;
const PARTS = [cl, cx, cj, cz];

/** Shows the inscriptions on the four parts of a vehicle, and lets the player upgrade them. */
export class VehicleEpigraphView extends view(VehicleEpigraphViewUI, eOpenRefId.vehicleEpigraph, VehiclePage)<
  readonly [mode: VehicleDetailViewType, row: VehicleRef, vehicle: CmdVehicleInfoVO]
> {
  protected override listens(): EventHandlers {
    const { ItemBc, VehicleInfoList, VehicleInscriptionLevelUp, VehicleInscriptionEffectLevelUp } = CmdCode;
    return onAny([ItemBc, VehicleInfoList, VehicleInscriptionLevelUp, VehicleInscriptionEffectLevelUp], this.refresh);
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { listPart, insetBtn, btnEcho } = this.ui;
    listPart.renderHandler = (cell: VehicleEpigraphItem, index: number) => {
      const path = RPVehiclePath.epigraph(this.one.talentRefId ?? 0);
      RPMgr.setNode(cell, RPPathMgr.p2(path, PARTS[index]!));
    };
    listPart.selectHandler = () => this.showPart();
    insetBtn.clickHandler = () => this.upgradeInscription();
    btnEcho.on('click', this, () => {
      const vo = VehicleProxy.re.getVehicleInfoByUniqueId(this.id);
      if (vo) pushView(btnEcho, 'VehicleEchoView', { vo });
    });
  }

  protected override updateUI(): void {
    this.open(this.args[2]);
  }

  protected override onClose(): void {
    AppFacade.it.sendNotification(NotifyName.CLOSE_VEHICLE_EPIGRAPH);
  }

  protected override get others(): readonly rules.Vehicle[] {
    return VehicleProxy.re.getCanInscriptionVehicleList();
  }

  protected override turned(): void {
    this.ui.listPart.selectedIndex = 0;
  }

  private get id(): number {
    return longToNumber(this.one.uniqueId);
  }

  private get steps(): rules.InscriptionStep[] {
    return PARTS.flatMap((part) => rules.inscriptionOf(this.one, part) ?? []);
  }

  private get step(): rules.InscriptionStep | undefined {
    return this.steps[Math.max(0, this.ui.listPart.selectedIndex)];
  }

  protected override refresh(): void {
    super.refresh();
    this.showOwner(this.ui.imgOwner);
    const { ui, one, steps } = this;
    const owner = VehicleUtil.getOwnerName(one.talentRefId ?? 0);
    ui.txtOwner.text = Language.Lang.lb38 + (owner || Language.p623);
    const { maxOrder } = VehicleInscriptionLevelRefMgr.it;
    const done = steps.filter(({ order }) => order === maxOrder).length;
    ui.bar.value = done / PARTS.length;
    ui.lbProgress.text = `${done}/${PARTS.length}`;
    ui.btnEcho.visible = VehicleInscriptionRefMgr.it.getListByVehicleId(one.itemRefId ?? 0) !== null;
    RPMgr.setIcon(!rules.isIdle(one) && rules.canActivateEcho(one), ui.btnEcho);
    showEcho(ui.panelEff, rules.activeEchoStage(one)?.effName);
    ui.listPart.array = steps;
    this.showPart();
  }

  /** Shows the selected inscription: its current bonus, the bonus at the next level, and the price of the upgrade. */
  private showPart(): void {
    const { ui, step } = this;
    if (!step) return;
    const { maxLv } = VehicleInscriptionLevelRefMgr.it;
    const next = VehicleInscriptionLevelRefMgr.it.getVehicleInscriptionLevelRefById(step.nextId ?? 0);
    ui.unitTxt.text = VehicleUtil.getEpigraphTypeName(step.partId);
    ui.unitTxt.color = getEchoOrderColor(step.order);
    ui.list.array = inscriptionRows(step, next);
    ui.insetBtn.visible = ui.boxCost.visible = next !== null;
    ui.lblMaxTips.visible = next === null;
    ui.insetBtn.label = step.level === maxLv ? Language.p912 : Language.p911;
    RPMgr.setIcon(!rules.isIdle(this.one) && VehicleProxy.re.isInscriptionCanLvUp(this.one, step.partId), ui.insetBtn);
    const [cost] = rules.inscriptionCost(step);
    if (cost) ui.boxCost.show(new ItemVO(cost.id, cost.count));
  }

  private upgradeInscription(): void {
    const { step } = this;
    const [cost] = step ? rules.inscriptionCost(step) : [];
    if (!step?.nextId || !cost) return;
    if (ItemProxy.re.getCount(cost.id) < cost.count) {
      gameHooks.showTips(Language.p806);
      ItemUtils.showCommonItemDetail(new ItemVO(cost.id, cost.count));
      return;
    }
    const { partId, nextId } = step;
    void submit(this.ui.insetBtn, () => VehicleProxy.re.requestVehicleInscriptionLevelUp(this.id, partId, nextId));
  }
}

/**
 * Creates rows that compare the current level of an inscription with the next one: first the name of the level, then
 * the bonuses. Amounts and percentages have separate rows.
 */
function inscriptionRows(step: rules.InscriptionStep, next: rules.InscriptionStep | null): ListedAttribute[] {
  const { it } = VehicleInscriptionLevelRefMgr;
  const now = it.getVehicleInscriptionTotalEffect(step.refId)!;
  const then = it.getVehicleInscriptionTotalEffect((next ?? step).refId)!;
  const lines = then.lines.flatMap(({ attrRefId, attrNum, tenThousand }) => {
    const own = now.getAttrVOByType(attrRefId);
    const name = shortAttributeName(attrRefId);
    return [
      ...(attrNum > 0 ? [{ name, now: `+${own.attrNum}`, next: `+${attrNum}` }] : []),
      ...(tenThousand > 0
        ? [{ name: name + Language.t38, now: `+${own.tenThousand / 100}%`, next: `+${tenThousand / 100}%` }]
        : []),
    ];
  });
  return [{ name: Language.p445, now: step.name, next: (next ?? step).name }, ...lines];
}
