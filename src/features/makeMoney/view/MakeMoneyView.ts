import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { MakeMoneyViewUI } from '#ui/makeMoney/MakeMoneyView';
import { type Entry, waysToEarn } from '../entries';
import type { MakeMoneyItem } from './item/MakeMoneyItem';

/** Lists the ways to earn more. */
export class MakeMoneyView extends view(MakeMoneyViewUI, eOpenRefId.makeMoney) {
  protected override updateUI(): void {
    const { panel } = this.ui;
    const entries = waysToEarn();
    panel.renderHandler = (cell: MakeMoneyItem, index: number) => {
      cell.btnGo.clickHandler = () => this.go(entries[index]!);
    };
    panel.array = entries;
  }

  private go(entry: Entry): void {
    if (entry.go()) this.destroy();
  }
}
