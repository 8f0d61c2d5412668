import { RPMgr } from '#data/redpoint/RPMgr';
import type { Button } from '#engine/ui/Button';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { OwnerLineUI } from '#ui/companion/item/OwnerLine';

/** Button that changes the owner of a vehicle or pet. `go` is called on a tap, with the button as its argument. */
export interface OwnerButton {
  readonly label: string;
  readonly go: (button: Button) => void;
  /** Path of the badge (red dot) that the button shows. */
  readonly badge?: string;
}

/** Shows the owner of a vehicle or pet, and up to two buttons that change the owner. */
export class OwnerLine extends OwnerLineUI {
  show(owner: TalentInfoVO | null, steps: readonly OwnerButton[]): void {
    this.imgHead.visible = owner !== null;
    if (owner) this.imgHead.skin = PathUtil.getPaintingHeadBg(owner.ref);
    this.lbOwner.text = Language.Lang.lb38 + (owner?.ref.name ?? Language.p623);
    for (const [i, button] of [this.btnFirst, this.btnSecond].entries()) {
      const step = steps[i];
      button.visible = step !== undefined;
      button.label = step?.label ?? '';
      button.clickHandler = () => step?.go(button);
      if (step?.badge) RPMgr.setNode(button, step.badge);
    }
  }
}
