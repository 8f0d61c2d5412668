import { Markup } from '#engine/text/markup';
import type { SkillRow } from '#features/partners/talent/SkillRules';
import { view } from '#framework/view/view';
import { SkillDescDialogUI } from '#ui/bigFour/SkillDescDialog';

/** Describes a skill of a partner that the player can get in exchange for tokens. */
export class BigFourSkillDescDialog extends view(SkillDescDialogUI)<SkillRow> {
  static override readonly NAME: string = 'BigFourSkillDescDialog';

  protected override updateUI(): void {
    const { ui } = this;
    const { icon, name, desc } = this.args;
    ui.viewSkill.show(icon);
    ui.lbName.text = name;
    ui.lbDesc.html = Markup.ours(desc);
  }
}
