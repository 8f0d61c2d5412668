import { Markup } from '#engine/text/markup';
import { RechargeLifelongPrivilegeCountItemUI } from '#ui/superCard/item/RechargeLifelongPrivilegeCountItem';

/** Line with a tick and a benefit of the lifelong privilege. */
export class RechargeLifelongPrivilegeCountItem extends RechargeLifelongPrivilegeCountItemUI {
  set dataSource(line: string) {
    this.htmlLine.html = Markup.ours(line);
  }
}
