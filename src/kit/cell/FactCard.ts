import { FactCardUI } from '#ui/frame/factCard';

/** A quality of somebody or something, as it is written. */
export interface Fact {
  readonly name: string;
  readonly icon: string;
  readonly value: string | number;
  /** What the next step adds. */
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
