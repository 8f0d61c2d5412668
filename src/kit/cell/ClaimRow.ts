import type { Node } from '#engine/Node';
import { ClaimRowUI } from '#ui/frame/claimRow';
import { type ClaimableReward, showClaim } from '../view/claim';

/** Goal whose rewards the player can claim, with a label that describes the goal. */
export interface NamedClaim extends ClaimableReward {
  readonly label: string;
  /** Replaces the default progress text, "3/5". */
  readonly progress?: string;
  /**
   * Custom button in place of the claim button. `isPale` makes the button look disabled, but taps still call `tap`, for
   * example to explain why.
   */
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
