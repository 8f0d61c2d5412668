import { FactCardUI } from '#ui/frame/factCard';

/** Attribute of a partner or pet, such as charm, with its icon and formatted value. */
export interface IconAttribute {
  readonly name: string;
  readonly icon: string;
  readonly value: string | number;
  /** Amount that the next upgrade adds to the value, without a plus sign. */
  readonly gain?: string | number;
}

/** Card that shows an attribute, such as charm: icon, name, value and the gain from the next upgrade. */
export class FactCard extends FactCardUI {
  set dataSource(fact: IconAttribute) {
    this.show(fact);
  }

  show({ name, icon, value, gain }: IconAttribute): void {
    this.imgIcon.skin = icon;
    this.lbName.text = name;
    this.lbValue.text = value;
    this.lbGain.text = gain ? `+${gain}` : '';
  }
}
