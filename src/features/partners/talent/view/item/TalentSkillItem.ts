import { Markup } from '#engine/text/markup';
import { TalentSkillItemUI } from '#ui/talent/item/TalentSkillItem';
import type { TalentSkillVO } from '../../TalentInfoVO';

/** Skill of a partner that the player may not have yet. */
export class TalentSkillItem extends TalentSkillItemUI {
  set dataSource(skill: TalentSkillVO) {
    const row = skill.getTalentSkillVORef();
    if (!row) return;
    this.viewSkill.show(row.icon);
    this.lbName.text = row.name;
    this.htmlDesc.html = Markup.ours(row.desc);
  }
}
