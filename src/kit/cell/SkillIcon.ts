import { PathUtil } from '#framework/util/PathUtil';
import { SkillUI } from '#ui/frame/skill';

export class SkillIcon extends SkillUI {
  override $varName = 'SkillItem';

  /** Shows a skill's icon and level. If `level` is undefined, the level label is hidden. */
  show(icon: string, level?: number): void {
    this.viewSkillIcon.skin = icon ? PathUtil.getSkill(icon) : '';
    this.boxLevel.visible = level !== undefined;
    this.labLevel.text = `LV.${level}`;
  }
}
