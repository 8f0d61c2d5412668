import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView, submit } from '#kit/view/tap';
import { RechargePrivilegeWeeklyCardItemUI } from '#ui/privilege/item/RechargePrivilegeWeeklyCardItem';
import { PrivilegeProxy } from '../../PrivilegeProxy';
import type { SystemPrivilegeRef } from '../../PrivilegeRefMgr';
import { isPermanentPrivilege } from '../../PrivilegeRules';
import { formatPrivilegeTime, privilegeDescription, sell } from '../privilegeText';

/** List row that sells a privilege. Players who have the privilege can also claim today's gift here. */
export class RechargePrivilegeWeeklyCardItem extends RechargePrivilegeWeeklyCardItemUI {
  private type = 0;

  constructor() {
    super();
    this.boxCard.on('click', this, () => pushView(this.boxCard, 'PrivilegeMain', this.type));
  }

  set dataSource(row: SystemPrivilegeRef) {
    this.setData(row);
  }

  setData(row: SystemPrivilegeRef): void {
    const { type, iconName, pic } = row;
    const { btnBuy, btnDaily, lbVip } = this;
    const own = PrivilegeProxy.re.getInfo(type);
    const isHersForEver = own !== undefined && isPermanentPrivilege(own);
    this.type = type;
    this.card.show(pic, iconName, formatPrivilegeTime(row));
    this.htmlDesc.html = privilegeDescription(row);
    this.listItem.array = ItemUtils.design2itemList(row.reward);
    sell(btnBuy, lbVip, row);
    if (isHersForEver) btnBuy.label = Language.x22;
    btnBuy.disabled = isHersForEver;
    lbVip.visible = !isHersForEver;

    const [gift] = ItemUtils.design2itemList(row.dailyReward);
    const isDue = gift !== undefined && PrivilegeProxy.re.canReceive(type);
    btnDaily.visible = isDue;
    this.htmlDesc.scale(Math.min(1, this.boxDesc.height / this.htmlDesc.height));
    RPMgr.setIcon(isDue, btnDaily);
    this.imgDaily.skin = gift?.getItemIcon() ?? '';
    this.lbDaily.text = gift ? `×${MathUtil.brief(gift.count)}` : '';
    btnDaily.clickHandler = () =>
      void submit(btnDaily, () => PrivilegeProxy.re.sendCmdSystemPrivilegeDailyReward(type));
  }
}
