import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { SkillDialog } from '#features/business/temple/view/SkillDialog';

/** How a god would bless the shops at her last stage. */
export class GodBuySkillPreDialog extends SkillDialog {
  static override readonly NAME: string = 'GodBuySkillPreDialog';

  protected override get progress() {
    return { unlock: true, stage: TempleRefMgr.it.getMaxStage(this.args.refId) };
  }
}
