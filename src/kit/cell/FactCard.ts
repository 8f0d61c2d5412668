import { FactCardUI } from '#ui/frame/factCard';

/** Name, icon and formatted value of an attribute, for example of a partner or pet. */
export interface Fact {
  readonly name: string;
  readonly icon: string;
  readonly value: string | number;
  /** Amount that the next upgrade adds, without a plus sign. */
  readonly gain?: string | number;
}

export class FactCard extends FactCardUI {
  set dataSource(fact: Fact) {
    this.show(fact);
  }

  show({ name, icon, value, gain }: Fact): void {
    this.imgIcon.skin = icon;
    this.lbName.text = name;
    this.lbValue.text = value;
    this.lbGain.text = gain ? `+${gain}` : '';
  }
}
