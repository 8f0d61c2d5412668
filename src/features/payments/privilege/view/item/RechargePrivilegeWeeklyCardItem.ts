import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { MathUtil } from '#framework/util/MathUtil';
import { ask, open } from '#kit/view/tap';
import { RechargePrivilegeWeeklyCardItemUI } from '#ui/privilege/item/RechargePrivilegeWeeklyCardItem';
import { PrivilegeProxy } from '../../PrivilegeProxy';
import type { SystemPrivilegeRef } from '../../PrivilegeRefMgr';
import { linesOf, sell, timeOf } from '../privilegeText';

/** A privilege on offer, with today's gift when it is hers. */
export class RechargePrivilegeWeeklyCardItem extends RechargePrivilegeWeeklyCardItemUI {
  private type = 0;

  constructor() {
    super();
    this.boxCard.on('click', this, () => open(this.boxCard, 'PrivilegeMain', this.type));
  }

  set dataSource(row: SystemPrivilegeRef) {
    this.setData(row);
  }

  setData(row: SystemPrivilegeRef): void {
    const { type, iconName, pic } = row;
    const { btnDaily } = this;
    this.type = type;
    this.card.show(pic, iconName, timeOf(row));
    this.htmlDesc.html = linesOf(row);
    this.listItem.array = ItemUtils.design2itemList(row.reward);
    sell(this.btnBuy, this.lbVip, row);

    const [gift] = ItemUtils.design2itemList(row.dailyReward);
    const isDue = PrivilegeProxy.re.canReceive(type);
    btnDaily.visible = isDue;
    this.htmlDesc.scale(Math.min(1, this.boxDesc.height / this.htmlDesc.height));
    RPMgr.setIcon(isDue, btnDaily);
    this.imgDaily.skin = gift?.getItemIcon() ?? '';
    this.lbDaily.text = gift ? `×${MathUtil.brief(gift.count)}` : '';
    btnDaily.clickHandler = () => void ask(btnDaily, () => PrivilegeProxy.re.sendCmdSystemPrivilegeDailyReward(type));
  }
}
