import { PathUtil } from '#framework/util/PathUtil';
import { SkillUI } from '#ui/frame/skill';

export class SkillIcon extends SkillUI {
  override $varName = 'SkillItem';

  /** Without a level it says nothing of one. */
  show(icon: string, level?: number): void {
    this.viewSkillIcon.skin = icon ? PathUtil.getSkill(icon) : '';
    this.boxLevel.visible = level !== undefined;
    this.labLevel.text = `LV.${level}`;
  }
}
