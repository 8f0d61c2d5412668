import { MakeMoneyProgressUI } from '#ui/makeMoney/item/MakeMoneyProgress';

export class MakeMoneyProgress extends MakeMoneyProgressUI {
  override $varName = 'MakeMoneyProgress';

  setData(value: number, most: number): void {
    this.bar.value = most ? value / most : 0;
    this.lbProgress.text = `${value}/${most}`;
  }
}
