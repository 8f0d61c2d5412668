import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showOwnedOfNeeded } from '#kit/look';
import { submit } from '#kit/view/tap';
import { TalentSkillItem1UI } from '#ui/talent/item/TalentSkillItem1';
import { RPTalentPath } from '../../RPTalentPath';
import * as skills from '../../SkillRules';
import type { TalentSkillVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';

/** Skill of a partner, with a button that upgrades the skill. `TalentSkillItem` has no such button. */
export class TalentSkillItem1 extends TalentSkillItem1UI {
  setData(skill: TalentSkillVO, talent: number, star: number): void {
    const row = skill.getTalentSkillVORef();
    if (!row) return;
    this.viewSkill.show(row.icon, skill.level);
    this.lbName.text = row.name;
    this.htmlDesc.html = Markup.ours(row.desc);
    const [cost] = ItemUtils.design2itemList(row.cost);
    const canGrow = skill.level < skills.maxSkillLevel({ talentRefId: talent, star }, skill.typeSkill);
    this.boxLvUp.visible = !!cost;
    this.imgLvMax.visible = !cost;
    this.boxCost.visible = canGrow;
    this.lbTip.visible = !canGrow;
    this.lbTip.text = `${star + 1}${Language.p752}`;
    this.btnLvUp.gray = !canGrow;
    if (!cost) return;
    this.imgCost.skin = cost.getItemIcon();
    showOwnedOfNeeded(this.lbCostCount, cost.getBagCount(), cost.count);
    RPMgr.setNode(this.btnLvUp, RPTalentPath.talentOnBattleSkillPath(talent, skill.id));
    this.btnLvUp.clickHandler = () => {
      if (!canGrow) gameHooks.showTips(StringUtil.format(Language.p753, star + 1));
      else if (ItemUtils.checkAndShowConsumeEnough([cost])) {
        void submit(this.btnLvUp, () => TalentProxy.re.sendTalentSkillLevelUp(talent, skill.typeSkill));
      }
    };
  }
}
