import { InvestFightHpUI } from '#ui/invest/fight/InvestFightHp';

/** Bar with the money of one side, which serves as health points in a battle. */
export class InvestFightHp extends InvestFightHpUI {
  /** Shows the money that a side has left. `isLeft` is true for the attacker. */
  setInvestFightHp(isLeft: boolean, current: number, max: number): void {
    this.bar.barSkin = `ui/kit/bar${isLeft ? 'Green' : 'Gold'}.png`;
    this.progress = max > 0 ? current / max : 0;
  }

  set lblHpText(text: string) {
    this.lblHp.text = text;
  }
  set progress(value: number) {
    this.bar.value = value;
  }
}
