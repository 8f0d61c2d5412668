import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import type { WishTreeCostType } from '#protocol/net';
import { PetLotteryConfirmViewUI } from '#ui/kit/dialog/PetLotteryConfirmView';
import { lotteryCostItems } from '../item/getLotteryCost';
import { trackTap } from './trackTap';

const NOTHING = { id: 0, count: 0 };

/** Asks whether to pay for a lottery draw. `refused` is called if the dialog closes without a confirmation. */
export class PetLotteryConfirmView extends view(PetLotteryConfirmViewUI)<
  readonly [cost: readonly ItemVO[], confirmed: Callback, message?: string, refused?: Callback]
> {
  override isQuestion = true;
  private answer: Callback | undefined;

  protected override onInitUI(): void {
    const { btnOK, btnCancel } = this.ui;
    btnOK.clickHandler = () => {
      trackTap(btnOK, this.mediatorName);
      this.answer = this.args[1];
      this.destroy();
    };
    btnCancel.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [cost, , message] = this.args;
    if (message) ui.txtMsg.text = message;
    const [first = NOTHING, second = NOTHING] = cost.map(({ itemRefId: id, count }) => ({ id, count }));
    ui.viewCost.setData(first, second, false);
  }

  protected override finalClose(): void {
    call(this.answer ?? this.args[3]);
  }
}

/** Asks whether to pay `cost` for a lottery draw. Resolves to true if the player confirms. */
export const confirmDraw = (cost: readonly ItemVO[], message: string): Promise<boolean> =>
  new Promise((resolve) => {
    ViewMgr.it.push(PetLotteryConfirmView, [cost, () => resolve(true), message, () => resolve(false)]);
  });

/** Asks whether to pay the current cost of a draw from a lottery pool. Resolves to true if the player confirms. */
export const confirmPoolDraw = (pool: number, kind: WishTreeCostType, message: string): Promise<boolean> =>
  confirmDraw(lotteryCostItems(pool, kind), message);
