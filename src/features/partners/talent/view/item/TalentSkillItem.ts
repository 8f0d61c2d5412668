import { Markup } from '#engine/text/markup';
import { TalentSkillItemUI } from '#ui/talent/item/TalentSkillItem';
import type { TalentSkillVO } from '../../TalentInfoVO';

/** Description of a partner's skill, without an upgrade button. Also used for partners that the player doesn't have. */
export class TalentSkillItem extends TalentSkillItemUI {
  set dataSource(skill: TalentSkillVO) {
    const row = skill.getTalentSkillVORef();
    if (!row) return;
    this.viewSkill.show(row.icon);
    this.lbName.text = row.name;
    this.htmlDesc.html = Markup.ours(row.desc);
  }
}
