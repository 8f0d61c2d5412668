import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { view } from '#framework/view/view';
import { PrivilegeDialogUI } from '#ui/privilege/PrivilegeDialog';
import { PrivilegeRefMgr } from '../PrivilegeRefMgr';
import { PrivilegeType } from '../PrivilegeRules';
import { formatPrivilegePeriod, sell } from './privilegeText';

/** Sells the privilege for quick investments: the player makes all payments for a project at once. */
export class PrivilegeDialog extends view(PrivilegeDialogUI)<string | undefined> {
  protected override updateUI(): void {
    const { ui } = this;
    const row = PrivilegeRefMgr.it.getRefs(PrivilegeType.investor)[0]!;
    ui.lbTitle.text = row.iconName;
    ui.card.show(row.pic, row.iconName, formatPrivilegePeriod(row));
    ui.reward.listItem.array = ItemUtils.design2itemList(row.reward);
    const lines = row.desc.split('_').map((line, i) => `${i + 1}. ${line}`);
    ui.htmlDesc.html = Markup.ours(lines.join('<br>'));
    sell(ui.btnBuy, ui.lbVip, row, () => this.destroy());
  }
}
