import { ComboBox } from '#engine/ui/ComboBox';
import type { Label } from '#engine/ui/Label';
import { InvestmentColor, InvestmentName } from '#framework/enums/investment';
import { Language } from '#framework/Language';

/** Project qualities in the order of the drop-down list, the highest first. */
const ORDERS = [5, 4, 3, 2, 1] as const;

/** Drop-down list for the minimum quality of projects in automatic investment. */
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

  /** Selects a quality. 0 keeps the current selection. */
  setQuality(order: number): void {
    if (order > 0) this.selectedIndex = (ORDERS as readonly number[]).indexOf(order);
  }

  getQuality(): number {
    return ORDERS[this.selectedIndex] ?? 1;
  }
}
