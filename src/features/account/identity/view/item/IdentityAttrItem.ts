import { IdentityAttrItemUI } from '#ui/identity/item/IdentityAttrItem';

export class IdentityAttrItem extends IdentityAttrItemUI {
  set dataSource(row: readonly [label: string, value: number]) {
    this.lbDesc.text = row[0];
    this.lbValue.text = row[1];
  }
}
