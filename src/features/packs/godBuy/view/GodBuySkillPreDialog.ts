import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { SkillDialog } from '#features/business/temple/view/SkillDialog';

/** Previews the skill that a god has at the highest stage. The skill raises the income of shops. */
export class GodBuySkillPreDialog extends SkillDialog {
  static override readonly NAME: string = 'GodBuySkillPreDialog';

  protected override get progress() {
    return { unlock: true, stage: TempleRefMgr.it.getMaxStage(this.args.refId) };
  }
}
