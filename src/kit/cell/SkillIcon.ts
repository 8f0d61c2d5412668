import { PathUtil } from '#framework/util/PathUtil';
import { SkillUI } from '#ui/frame/skill';

export class SkillIcon extends SkillUI {
  override $varName = 'SkillItem';

  /** Hides the level label if `level` is undefined. */
  show(icon: string, level?: number): void {
    this.viewSkillIcon.skin = icon ? PathUtil.getSkill(icon) : '';
    this.boxLevel.visible = level !== undefined;
    this.labLevel.text = `LV.${level}`;
  }
}
