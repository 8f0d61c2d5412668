import { PetInjectAttrItemUI } from '#ui/pet/item/PetInjectAttrItem';

/**
 * Progress of an attribute on the soul tab of a pet's page: the amount that injections have added (`value`), and its
 * maximum at the current soul level (`most`).
 */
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
