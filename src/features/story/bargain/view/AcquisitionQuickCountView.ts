import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { AcquisitionQuickCountViewUI } from '#ui/bargain/AcquisitionQuickCountView';

/** Asks how many times to finish a deal instantly. Each time costs a proposal. */
export class AcquisitionQuickCountView extends view(AcquisitionQuickCountViewUI, eOpenRefId.acquisition)<
  readonly [most: number, choose: (count: number) => void]
> {
  protected override onInitUI(): void {
    const { btnOK, boxNum } = this.ui;
    btnOK.clickHandler = () => {
      const [, choose] = this.args;
      choose(boxNum.count);
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { boxNum, lbOwned } = this.ui;
    const [most] = this.args;
    lbOwned.text = most;
    boxNum.max = most;
    boxNum.count = 1;
  }
}
