import { pushView } from '#kit/view/tap';
import { RechargeVipInfoItemUI } from '#ui/recharge/item/RechargeVipInfoItem';

/** The player's VIP level, which leads to what it brings. */
export class RechargeVipInfoItem extends RechargeVipInfoItemUI {
  constructor() {
    super();
    this.btnPrivilege.clickHandler = () => pushView(this.btnPrivilege, 'VipDetailView');
  }

  update(): void {
    this.progress.update();
  }
}
