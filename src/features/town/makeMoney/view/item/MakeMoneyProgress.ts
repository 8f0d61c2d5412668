import { MakeMoneyProgressUI } from '#ui/makeMoney/item/MakeMoneyProgress';

export class MakeMoneyProgress extends MakeMoneyProgressUI {
  setData(value: number, most: number): void {
    this.bar.value = most ? value / most : 0;
    this.lbProgress.text = `${value}/${most}`;
  }
}
