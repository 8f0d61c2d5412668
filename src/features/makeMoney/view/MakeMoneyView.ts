import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { BaseMediator } from '#framework/view/BaseMediator';
import { MakeMoneyViewUI } from '#ui/makeMoney/MakeMoneyView';
import { type Entry, waysToEarn } from '../entries';
import type { MakeMoneyItem } from './item/MakeMoneyItem';

/** Lists the ways to earn more. */
export class MakeMoneyView extends BaseMediator<MakeMoneyViewUI> {
  static override readonly NAME: string = 'MakeMoneyView';
  static override readonly fnId: number = eOpenRefId.makeMoney;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new MakeMoneyViewUI());
  }

  protected override onInitUI(): void {
    const { panel } = this.ui;
    const entries = waysToEarn();
    panel.renderHandler = (cell: MakeMoneyItem, index: number) => {
      cell.btnGo.clickHandler = () => this.go(entries[index]!);
    };
    panel.array = entries;
  }

  private go(entry: Entry): void {
    this.destroy();
    entry.go();
  }
}
