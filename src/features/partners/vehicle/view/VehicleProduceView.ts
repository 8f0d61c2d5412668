import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { showReward } from '#kit/reward/showReward';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VehicleProduceViewUI } from '#ui/vehicle/VehicleProduceView';
import { VehicleProxy } from '../VehicleProxy';
import { type VehicleRef, VehicleRefMgr } from '../VehicleRefs';
import { VehicleUtil } from '../VehicleUtil';
import type { VehicleGarageItem } from './item/VehicleGarageItem';

const { DOLLAR } = eCURRENCY_INITIAL_TYPE;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.VEHICLE_SHOW_VEHICLE_DETAIL]: VehicleRef;
  }
}

/** Lets the player build a better vehicle by using up idle ones. */
export class VehicleProduceView extends view(VehicleProduceViewUI, eOpenRefId.vehicle) {
  /** Selected type of vehicle; 0 if none is selected. */
  private kind = 0;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.VehicleInfoList, CmdCode.VehicleCompose, CmdCode.ItemBc], this.refresh),
      [NotifyName.VEHICLE_SHOW_VEHICLE_DETAIL]: ({ id }) => VehicleUtil.showVehicleDetailViewByItemId(id),
    };
  }

  /** Clears the selection when the player returns from another view. */
  override setVisible(on: boolean): void {
    const isBack = on && !this.ui.visible;
    super.setVisible(on);
    if (isBack) this.updateUI();
  }

  protected override finalClose(): void {
    AppFacade.it.sendNotification(NotifyName.postCloseVehicleProduceView);
  }

  protected override onInitUI(): void {
    const { list, boxNum, btnProduce, btnQuick } = this.ui;
    list.renderHandler = (cell: VehicleGarageItem, index: number) => {
      const row: VehicleRef = list.getItem(index);
      cell.setData(row);
      cell.showProduceInfo(VehicleProxy.re.getMaxProduceNum(row.id) > 0);
      cell.select(row.id === this.kind);
    };
    list.tapHandler = (row: VehicleRef) => this.selectType(row.id);
    boxNum.on('change', this, this.showCost);
    btnProduce.clickHandler = async () => {
      if (!this.check(gameHooks.showTips)) return;
      const made = new ItemVO(this.kind, boxNum.count);
      const send = () => VehicleProxy.re.requestVehicleCompose(made.itemRefId, made.count);
      if (await submit(btnProduce, send)) showReward([made]);
    };
    btnQuick.clickHandler = () => pushView(btnQuick, 'VehicleQuickProduceView', [() => this.refresh()]);
  }

  protected override updateUI(): void {
    // Leave out the first, most basic type: it can't be built.
    this.ui.list.array = VehicleRefMgr.it.getAllRefs().slice(1);
    this.selectType(0);
  }

  private get maxCount(): number {
    return Math.max(1, VehicleProxy.re.getMaxProduceNum(this.kind));
  }

  private selectType(kind: number): void {
    this.kind = kind;
    this.refresh();
    this.ui.boxNum.count = this.maxCount;
  }

  private refresh(): void {
    const { ui, kind } = this;
    ui.emptyBox.visible = kind === 0;
    ui.produceBox.visible = kind > 0;
    ui.boxNum.max = this.maxCount;
    const { id, num } = VehicleProxy.re.getProduceNeedVehicle(kind);
    if (kind > 0) {
      ui.item.dataSource = new ItemVO(id, num);
      ui.produceItem.setData(new ItemVO(kind, 0));
    }
    ui.list.refresh();
    this.showCost();
  }

  private get price(): number {
    return VehicleProxy.re.getProduceNeedVehicle(this.kind).money * this.ui.boxNum.count;
  }

  private showCost(): void {
    this.ui.txtMoneyCost.show(new ItemVO(DOLLAR, this.price));
    this.ui.btnProduce.gray = !this.check(() => {});
  }

  private check(tell: (why: string) => void): boolean {
    const { vehicleUnSelectItem, vehicleNoEnoughProduceMaterial } = Language.languageVehicle;
    let why = '';
    if (this.kind === 0) why = vehicleUnSelectItem;
    else if (this.price > ItemUtils.getResItemNum(DOLLAR)) why = Language.p160;
    else if (VehicleProxy.re.getMaxProduceNum(this.kind) <= 0) why = vehicleNoEnoughProduceMaterial;
    if (why) tell(why);
    return why === '';
  }
}
