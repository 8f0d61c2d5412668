import { ItemUtils } from '#data/item/ItemUtils';
import type { Button } from '#engine/ui/Button';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { Day, Second } from '#framework/constants';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { PrivilegeMainUI } from '#ui/privilege/PrivilegeMain';
import { PrivilegeProxy } from '../PrivilegeProxy';
import { PrivilegeRefMgr, type SystemPrivilegeRef } from '../PrivilegeRefMgr';
import { isPermanentPrivilege, PERMANENT_DAYS } from '../PrivilegeRules';
import { formatPrivilegePeriod, formatPrivilegeTime, privilegeDescription, sell } from './privilegeText';

/** A temporary privilege can be renewed when less than this time remains. */
const RENEWAL_MS = 3 * Day;

interface OfferCell {
  lbDays: Label;
  listItem: List;
  lbBefore: Label;
  btnBuy: Button;
  lbVip: Label;
  imgOwned: Image;
}

/** Whether an offer is shown as owned instead of for sale. A temporary privilege can always be made permanent. */
function isOwned({ type, days }: SystemPrivilegeRef): boolean {
  const own = PrivilegeProxy.re.getInfo(type);
  if (!own || isPermanentPrivilege(own)) return own !== undefined;
  return days !== PERMANENT_DAYS && own.expireTime * Second - TimerUtils.serverTime > RENEWAL_MS;
}

/** Shows the effect of one privilege, and sells the privilege for different durations. */
export class PrivilegeMain extends view(PrivilegeMainUI)<number> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc, CmdCode.ProductInfo], this.updateUI);
  }

  protected override updateUI(): void {
    const { ui, args: type } = this;
    const rows = PrivilegeRefMgr.it.getRefs(type);
    const first = rows[0]!;
    ui.lbTitle.text = first.iconName;
    ui.card.show(first.pic, first.iconName, formatPrivilegeTime(first));
    ui.htmlDesc.html = privilegeDescription(first);
    ui.listOffer.renderHandler = (cell: OfferCell, index: number) => {
      const row = rows[index]!;
      const { y194, local_money_signal: sign } = Language;
      cell.lbDays.text = formatPrivilegePeriod(row);
      cell.listItem.array = ItemUtils.design2itemList(row.reward);
      cell.lbBefore.text = `${y194}${sign}${row.oldPrice}`;
      sell(cell.btnBuy, cell.lbVip, row);
      const isHers = isOwned(row);
      for (const part of [cell.btnBuy, cell.lbVip, cell.lbBefore]) part.visible = !isHers;
      cell.imgOwned.visible = isHers;
    };
    ui.listOffer.array = rows;
  }
}
