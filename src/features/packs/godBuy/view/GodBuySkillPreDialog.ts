import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { SkillDialog } from '#features/business/temple/view/SkillDialog';

/** Previews a god's skill, which raises the income of shops, at the highest stage. */
export class GodBuySkillPreDialog extends SkillDialog {
  static override readonly NAME: string = 'GodBuySkillPreDialog';

  protected override get progress() {
    return { unlock: true, stage: TempleRefMgr.it.getMaxStage(this.args.refId) };
  }
}
