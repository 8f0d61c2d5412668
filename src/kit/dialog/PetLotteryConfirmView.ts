import { type Callback, call } from '#engine/Handler';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import type { WishTreeCostType } from '#protocol/net';
import { PetLotteryConfirmViewUI } from '#ui/pet/PetLotteryConfirmView';
import { getLotteryCost } from '../item/getLotteryCost';
import { bindTap } from './bindTap';

/** Asks before a draw is paid. `refused` runs when the player leaves without an answer. */
export class PetLotteryConfirmView extends view(PetLotteryConfirmViewUI)<
  readonly [pool: number, kind: WishTreeCostType, confirmed: Callback, message?: string, refused?: Callback]
> {
  private answer: Callback | undefined;

  protected override onInitUI(): void {
    const { btnOK, btnCancel } = this.ui;
    btnOK.clickHandler = () => {
      bindTap(btnOK, this.mediatorName);
      this.answer = this.args[2];
      this.destroy();
    };
    btnCancel.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [pool, kind, , message] = this.args;
    if (message) ui.txtMsg.text = message;
    const { ticket, item } = getLotteryCost(pool, kind);
    ui.viewCost.setData(ticket, item, false);
  }

  protected override finalClose(): void {
    call(this.answer ?? this.args[4]);
  }
}

/** Whether the player pays for the draw. */
export const askLottery = (pool: number, kind: WishTreeCostType, message: string): Promise<boolean> =>
  new Promise((resolve) => {
    ViewMgr.it.push(PetLotteryConfirmView, [pool, kind, () => resolve(true), message, () => resolve(false)]);
  });
