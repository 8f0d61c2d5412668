import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { TempleSkillItemUI } from '#ui/temple/TempleSkillItem';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import { TempleUtils } from '../TempleUtils';

const COLOUR = { known: '#d89570', locked: '#ea4d49' };

/** Icon for a god's bonus to the shops' income. A tap opens `SkillDialog`. */
export class TempleSkillItem extends TempleSkillItemUI {
  update(god: GodRef, isUnlocked: boolean, stage: number, isClickable = true): void {
    const [first] = TempleRefMgr.it.getSkillRefs(god.refId);
    this.imgIcon.skin = first ? PathUtil.getSkill(first.icon) : '';
    this.imgIcon.gray = !isUnlocked;
    this.imgMask.visible = !isUnlocked;
    this.lblLv.text = isUnlocked ? `Lv.${TempleUtils.skillOf(god.refId, stage)?.level ?? 0}` : Language.p703;
    this.lblLv.color = isUnlocked ? COLOUR.known : COLOUR.locked;
    this.clickHandler = isClickable ? () => pushView(this, 'SkillDialog', god) : null;
  }
}
