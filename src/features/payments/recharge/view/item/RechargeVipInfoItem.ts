import { pushView } from '#kit/view/tap';
import { RechargeVipInfoItemUI } from '#ui/recharge/item/RechargeVipInfoItem';

/** The player's VIP level, with a button that opens the list of VIP levels. */
export class RechargeVipInfoItem extends RechargeVipInfoItemUI {
  constructor() {
    super();
    this.btnPrivilege.clickHandler = () => pushView(this.btnPrivilege, 'VipDetailView');
  }

  update(): void {
    this.progress.update();
  }
}
