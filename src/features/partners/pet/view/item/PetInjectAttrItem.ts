import { PetInjectAttrItemUI } from '#ui/pet/item/PetInjectAttrItem';

/** How much of an attribute a pet's soul has taken, and how much it holds. */
export interface Injected {
  readonly name: string;
  readonly icon: string;
  readonly value: number;
  readonly most: number;
}

export class PetInjectAttrItem extends PetInjectAttrItemUI {
  set dataSource(row: Injected) {
    this.imgIcon.skin = row.icon;
    this.txtName.text = row.name;
    this.txtValue.text = `${row.value}/${row.most}`;
    this.bar.value = row.value / row.most;
  }
}
