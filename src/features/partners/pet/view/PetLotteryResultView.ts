/*
 * Shows the prizes of a draw as eggs that open in order of rarity. `updateUI` fills the eggs and
 * starts their animations, and `finish` opens them and reveals the buttons. A tap, the timer or
 * the skip setting can lead to `finish`, whichever comes first.
 */
import type { ItemVO } from '#data/item/ItemVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { celebrate, celebrationLevel } from '#kit/reward/celebrate';
import { WishTreeCostType } from '#protocol/net';
import { PetLotteryResultViewUI } from '#ui/pet/PetLotteryResultView';
import { PetUtil } from '../PetUtil';
import { eggRarity } from './item/PetEggItem';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the player taps the button to hatch the same number of eggs again. */
    [NotifyName.PET_LOTTERY_AGAIN]: WishTreeCostType;
  }
}

const STEP_MS = 320;
/** Duration of an egg's animation, from wobbling to the hatched pet. */
const EGG_MS = 1300;

/** Result of the egg lottery. The eggs hatch one after another, the best one last. A tap opens all remaining eggs. */
export class PetLotteryResultView extends view(PetLotteryResultViewUI, eOpenRefId.pet)<
  readonly [kind: WishTreeCostType, won: readonly ItemVO[], skips?: boolean]
> {
  /**
   * Set by the first `finish`. The timer still fires after a tap, and without this flag it would
   * celebrate a second time.
   */
  private isOver = false;

  private get eggs() {
    const { egg0, egg1, egg2, egg3, egg4, egg5, egg6, egg7, egg8, egg9, eggOne } = this.ui;
    return this.args[1].length > 1 ? [egg0, egg1, egg2, egg3, egg4, egg5, egg6, egg7, egg8, egg9] : [eggOne];
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.on('click', this, this.finish);
    ui.btnBack.clickHandler = () => this.destroy();
    ui.btnOK.clickHandler = () => {
      const [kind] = this.args;
      this.destroy();
      AppFacade.it.tell(NotifyName.PET_LOTTERY_AGAIN, kind);
    };
  }

  protected override updateUI(): void {
    const { ui, eggs } = this;
    const [kind, won, skips] = this.args;
    const isTen = kind === WishTreeCostType.TenSummon;
    // Sorts a copy, from common to rare, so the last egg to hatch holds the best prize and the
    // view's arguments keep their order.
    const best = [...won].sort((a, b) => eggRarity(a) - eggRarity(b));
    ui.boxEgg10.visible = eggs.length > 1;
    ui.boxEgg1.visible = eggs.length === 1;
    ui.boxBottom.visible = false;
    ui.btnOK.label = isTen ? Language.p847 : Language.p846;
    // After a free egg this shows the price of a paid one.
    const { ticket, item } = PetUtil.getLotteryCost(PetUtil.lotteryId, isTen ? kind : WishTreeCostType.OnceSummon);
    ui.viewCost.setData(ticket, item, false);
    for (const [place, egg] of eggs.entries()) {
      const one = best[place];
      // With fewer prizes than eggs, the surplus eggs stay hidden, and `finish` skips them.
      egg.visible = one !== undefined;
      if (!one) continue;
      egg.setData(one);
      if (!skips) egg.play(place * STEP_MS);
    }
    // Ten eggs take 9 × 320 + 1300 = 4180 ms, and a single egg takes 1300 ms.
    if (skips || best.length === 0) this.finish();
    else ui.timer((best.length - 1) * STEP_MS + EGG_MS, () => this.finish());
  }

  private finish(): void {
    if (this.isOver) return;
    this.isOver = true;
    for (const egg of this.eggs) if (egg.visible) egg.open();
    this.ui.boxBottom.visible = true;
    celebrate(this.ui, celebrationLevel(this.args[1]));
  }
}
