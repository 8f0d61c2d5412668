import { ComboBox } from '#engine/ui/ComboBox';
import type { Label } from '#engine/ui/Label';
import { InvestmentColor, InvestmentName } from '#framework/enums/investment';
import { Language } from '#framework/Language';

/** The rarest first. */
const ORDERS = [5, 4, 3, 2, 1] as const;

/** An order that projects must have. */
export class QualitySelect extends ComboBox {
  override $varName = 'QualitySelect';

  constructor() {
    super();
    this.labels = ORDERS.map((order) => Language[InvestmentName[order]]);
    this.selectHandler = (index: number) => {
      this.labelColors = InvestmentColor[ORDERS[index]!]!;
    };
    this.setQuality(1);
  }

  protected override showRow(row: Label, index: number): void {
    super.showRow(row, index);
    row.color = InvestmentColor[ORDERS[index]!]!;
  }

  /** 0 is none: it leaves what was chosen. */
  setQuality(order: number): void {
    if (order > 0) this.selectedIndex = (ORDERS as readonly number[]).indexOf(order);
  }

  getQuality(): number {
    return ORDERS[this.selectedIndex] ?? 1;
  }
}
