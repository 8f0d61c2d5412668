import { PetInjectAttrItemUI } from '#ui/pet/item/PetInjectAttrItem';

/** Amount that soul upgrades have added to a pet's attribute (`value`), and the current maximum (`most`). */
export interface InjectedAttribute {
  readonly name: string;
  readonly icon: string;
  readonly value: number;
  readonly most: number;
}

export class PetInjectAttrItem extends PetInjectAttrItemUI {
  set dataSource(row: InjectedAttribute) {
    this.imgIcon.skin = row.icon;
    this.txtName.text = row.name;
    this.txtValue.text = `${row.value}/${row.most}`;
    this.bar.value = row.value / row.most;
  }
}
