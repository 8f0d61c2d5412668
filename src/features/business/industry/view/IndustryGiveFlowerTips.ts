import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { IndustryGiveFlowerTipsUI } from '#ui/industry/IndustryGiveFlowerTips';

/** Names the friends who have just brought flowers to the shop on the screen. */
export class IndustryGiveFlowerTips extends view(IndustryGiveFlowerTipsUI)<string> {
  protected override updateUI(): void {
    this.ui.lblName.text = this.args;
    celebrate(this.ui, 'small');
  }
}
