import { InvestFightHpUI } from '#ui/invest/fight/InvestFightHp';

/** The money of one side, which is what a battle costs. */
export class InvestFightHp extends InvestFightHpUI {
  /** The attacker's is on the left. */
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
