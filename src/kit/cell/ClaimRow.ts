import type { Node } from '#engine/Node';
import { ClaimRowUI } from '#ui/frame/claimRow';
import { type Claim, showClaim } from '../view/claim';

/** Something to reach, with what it is called. */
export interface NamedClaim extends Claim {
  readonly label: string;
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
