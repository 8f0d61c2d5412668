import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VehicleQuickProduceViewUI } from '#ui/vehicle/VehicleQuickProduceView';
import { VehicleProxy } from '../VehicleProxy';
import * as rules from '../VehicleRules';

/** Builds as many vehicles of the selected types as possible. Better types can use up the new vehicles. */
export class VehicleQuickProduceView extends view(VehicleQuickProduceViewUI, eOpenRefId.vehicle)<
  readonly [done: () => void]
> {
  private plan: rules.ProductionPlan = rules.planProduction([], () => 0);

  protected override listens(): EventHandlers {
    return {
      [CmdCode.VehicleQuickCompose]: () => {
        const [done] = this.args;
        this.destroy();
        done();
      },
    };
  }

  private get orders() {
    const { viewOrder1, viewOrder2, viewOrder3 } = this.ui;
    return [viewOrder1, viewOrder2, viewOrder3];
  }

  protected override onInitUI(): void {
    for (const [i, order] of this.orders.entries()) {
      order.init(i + 1);
      order.on(NotifyName.VEHICLE_QUICK_PRODUCE_SELECT_ORDER, this, this.updateUI);
    }
    this.ui.btnProduce.clickHandler = () => this.produce();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const targets = this.orders.flatMap((order) =>
      order
        .getSelectedQuality()
        .map((quality) => VehicleProxy.re.getRefByOrderAndQuality(order.getOrder(), quality)?.id ?? 0),
    );
    this.plan = rules.planProduction(targets, VehicleProxy.re.getIdleVehicleNum);
    const { built, money } = this.plan;
    ui.boxProcude.visible = money > 0;
    ui.imgNone.visible = money <= 0;
    ui.btnProduce.gray = money <= 0;
    ui.txtCost.show(this.price);
    ui.list.array = [...built]
      .filter(([, count]) => count > 0)
      .sort(([a], [b]) => a - b)
      .map(([id, count]) => new ItemVO(id, count));
  }

  private get price(): ItemVO {
    return new ItemVO(eCURRENCY_INITIAL_TYPE.DOLLAR, this.plan.money);
  }

  private produce(): void {
    const { btnProduce } = this.ui;
    const { built, money } = this.plan;
    if (money <= 0 || !ItemUtils.checkAndShowConsumeEnough([this.price])) return;
    const ids = [...built.keys()].sort((a, b) => a - b);
    void submit(btnProduce, () => VehicleProxy.re.requestVehicleQuickCompose(ids));
  }
}
