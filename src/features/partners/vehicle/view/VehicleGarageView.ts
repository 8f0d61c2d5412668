import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { vehicleShopBadges } from '#features/goods/shop/badges';
import { openShopViewById } from '#features/goods/shop/ways';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleGarageViewUI } from '#ui/vehicle/VehicleGarageView';
import { RPVehiclePath } from '../badges';
import { VehicleProxy } from '../VehicleProxy';
import { VehicleRefMgr } from '../VehicleRefs';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import type { VehicleGarageItem } from './item/VehicleGarageItem';

enum VehicleGarageShowType {
  Enhance = 0,
  Refit = 1,
}

const { Enhance, Refit } = VehicleGarageShowType;

/** Lists the player's vehicles, with one tab for upgrades and one for refits. */
export class VehicleGarageView extends view(VehicleGarageViewUI, eOpenRefId.vehicle)<
  readonly [caller: string] | undefined
> {
  private tab = Enhance;

  protected override listens(): EventHandlers {
    const { VehicleInfoList, VehicleLevelUp, VehiclePutOnOrTakeOff, VehicleReset, VehicleRefinementConfirm } = CmdCode;
    const news = [VehicleInfoList, VehicleLevelUp, VehiclePutOnOrTakeOff, VehicleReset, VehicleRefinementConfirm];
    return onAny([...news, CmdCode.VehicleInscriptionLevelUp], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.list.renderHandler = (cell: VehicleGarageItem, index: number) => this.draw(cell, ui.list.getItem(index));
    ui.list.tapHandler = (vehicle: CmdVehicleInfoVO) => this.openVehicle(vehicle);
    ui.btnProduce.clickHandler = () => pushView(ui.btnProduce, 'VehicleProduceView');
    ui.btnShop.clickHandler = () => openShopViewById(eShopId.VehicleShop, ui.btnShop);
    RPMgr.setNode(ui.btnProduce, RPVehiclePath.produce());
    RPMgr.setNode(ui.btnShop, vehicleShopBadges.path(RPPath.SHOP_VEHICLE_GARAGE_BUTTON));
    const { enhance, refit } = Language.languageVehicle;
    bindTabs(ui.tab, [Enhance, Refit], {
      label: (tab) => (tab === Refit ? refit : enhance),
      select: (tab) => {
        this.tab = tab;
        this.updateUI();
      },
    });
  }

  protected override updateUI(): void {
    const all = VehicleProxy.re.getAllVehicle();
    const shown = this.tab === Refit ? all.filter(({ itemRefId }) => rules.canRefit(itemRefId)) : [...all];
    this.ui.list.array = shown.sort(VehicleUtil.sortResult);
  }

  private draw(cell: VehicleGarageItem, vehicle: CmdVehicleInfoVO): void {
    cell.setData(VehicleRefMgr.it.getVehicleRefById(vehicle.itemRefId)!, vehicle);
    if (this.tab === Refit) cell.showRefitInfo();
    else cell.showEnhanceInfo();
    cell.imgVehicle.gray = this.tab === Refit && !VehicleProxy.re.takesRefits(vehicle);
    const path = RPVehiclePath.ofVehicle(Number(vehicle.uniqueId));
    // Lists reuse their cells: remove the vehicle's badge from the cell that showed this vehicle before.
    RPMgr.removeNode(path, false);
    // Keep the badge inside the card, since lists clip their cells.
    const callback = (icon: Node): void => void Object.assign(icon, { right: 0, y: 20 });
    RPMgr.setNode(cell, path, undefined, { callback });
    cell.btnOwner.clickHandler = (tap: PointerEvent) => {
      tap.stopPropagation();
      VehicleUtil.selectTalentAndEquip(vehicle.uniqueId, cell.btnOwner);
    };
  }

  private openVehicle({ uniqueId }: CmdVehicleInfoVO): void {
    if (this.tab === Refit) VehicleUtil.showVehicleRefitView(uniqueId);
    else VehicleUtil.showVehicleDetailView(uniqueId);
  }
}
