import type { Node } from '#engine/Node';
import { ClaimRowUI } from '#ui/frame/claimRow';
import { type Claim, showClaim } from '../view/claim';

/** Goal with rewards and a label. */
export interface NamedClaim extends Claim {
  readonly label: string;
  /** Replaces the default progress text, "3/5". */
  readonly progress?: string;
  /** Replaces the claim button. A pale button looks disabled, but a tap can explain why. */
  readonly button?: {
    readonly label: string;
    readonly isPale?: boolean;
    readonly skin?: string;
    tap(control: Node): void;
  };
}

export class ClaimRow extends ClaimRowUI {
  set dataSource(claim: NamedClaim) {
    const { btnTake, lbDesc, lbOpen, lbProgress } = this;
    const { isOver, label, progress } = claim;
    const button = isOver ? undefined : claim.button;
    lbDesc.text = label;
    showClaim(this, claim);
    if (progress) lbProgress.text = progress;
    btnTake.gray = button?.isPale ?? false;
    if (!button) return;
    btnTake.visible = true;
    lbOpen.visible = false;
    btnTake.disabled = false;
    btnTake.label = button.label;
    if (button.skin) btnTake.skin = button.skin;
    btnTake.clickHandler = () => button.tap(btnTake);
  }
}
