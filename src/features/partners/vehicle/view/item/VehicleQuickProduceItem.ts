import { ItemVO } from '#data/item/ItemVO';
import { NotifyName } from '#framework/facade/NotifyName';
import type { ItemBox } from '#kit/item/ItemBox';
import { VehicleQuickProduceItemUI } from '#ui/vehicle/item/VehicleQuickProduceItem';
import { VehicleProxy } from '../../VehicleProxy';
import { type VehicleRef, VehicleRefMgr } from '../../VehicleRefs';
import { VehicleUtil } from '../../VehicleUtil';

/** Opacity of the tick in the "select all" box while only some of the vehicles are selected. */
const PARTIAL_ALPHA = 0.5;

/** Lets the player select which types of vehicles of one grade (`order`) to build. */
export class VehicleQuickProduceItem extends VehicleQuickProduceItemUI {
  private order = 0;
  private chosen: readonly number[] = [];

  init(order: number): void {
    const { listQuality, boxState } = this;
    this.order = order;
    this.txtName.text = VehicleUtil.getOrderName(order);
    listQuality.renderHandler = (cell: ItemBox, index: number) => {
      cell.showTipsEnable = false;
      cell.check.selected = true;
      cell.isCheck = this.chosen.includes(this.qualities[index]!);
    };
    listQuality.tapHandler = (_, __, index) => {
      const quality = this.qualities[index]!;
      const others = this.chosen.filter((one) => one !== quality);
      this.choose(this.chosen.includes(quality) ? others : [...others, quality]);
    };
    boxState.clickHandler = () => this.choose(this.isAll ? [] : this.qualities);
    this.choose([]);
  }

  getOrder = (): number => this.order;
  getSelectedQuality = (): number[] => [...this.chosen].sort((a, b) => a - b);

  /** Types of this grade that can be built from other vehicles. */
  private get rows(): VehicleRef[] {
    return VehicleRefMgr.it.ofOrder(this.order).filter(({ id }) => VehicleProxy.re.getProduceNeedVehicle(id).id > 0);
  }

  private get qualities(): number[] {
    return this.rows.map(({ quality }) => quality);
  }

  private get isAll(): boolean {
    return this.chosen.length === this.qualities.length;
  }

  private choose(qualities: readonly number[]): void {
    this.chosen = qualities;
    this.listQuality.array = this.rows.map(({ id }) => new ItemVO(id, 0));
    this.imgAll.selected = qualities.length > 0;
    this.imgAll.alpha = qualities.length === 0 || this.isAll ? 1 : PARTIAL_ALPHA;
    this.event(NotifyName.VEHICLE_QUICK_PRODUCE_SELECT_ORDER);
  }
}
