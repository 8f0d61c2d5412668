import type { Node } from '#engine/Node';
import { type Claim, showClaim } from '#kit/view/claim';
import { CyclicityGoalItemUI } from '#ui/cyclicityActivity/item/CyclicityGoalItem';

/** Something that the fair pays once it is reached. */
export interface FairGoal extends Claim {
  readonly desc: string;
  /** How far it is, where that is written in another way. */
  readonly progress?: string;
  /** What its button does instead. A pale one only tells why it can't. */
  readonly button?: {
    readonly label: string;
    readonly isPale?: boolean;
    readonly skin?: string;
    tap(control: Node): void;
  };
}

export class CyclicityGoalItem extends CyclicityGoalItemUI {
  override $varName = 'CyclicityGoalItem';

  set dataSource(goal: FairGoal | undefined) {
    if (!goal) return;
    const { btnTake, lbDesc, lbProgress } = this;
    const { button, desc, progress } = goal;
    lbDesc.text = desc;
    showClaim(this, goal);
    if (progress) lbProgress.text = progress;
    btnTake.gray = button?.isPale ?? false;
    if (!button) return;
    btnTake.visible = true;
    btnTake.disabled = false;
    btnTake.label = button.label;
    if (button.skin) btnTake.skin = button.skin;
    btnTake.clickHandler = () => button.tap(btnTake);
  }
}
