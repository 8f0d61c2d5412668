import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { SuitSubAttrUI } from '#ui/dress/suit/SuitSubAttr';
import type { Suit } from '../../DressRefs';
import { DressSuitUtil } from '../../DressSuitUtil';
import { SuitProxy } from '../../SuitProxy';
import { suitSkillText } from './suitSkill';

/** Tab with a suit's skill and its attributes: from single pieces, from the complete suit, and from upgrades. */
export class SuitSubAttr extends SuitSubAttrUI {
  update({ refId, clothingSuitShowBuff, tip }: Suit): void {
    const { level, stage } = SuitProxy.re.getInfo(refId);
    const { getPropDesc } = DressSuitUtil;
    const skill = suitSkillText(refId, stage);
    this.listPart.array = getPropDesc(DressSuitUtil.getPartsProp(refId));
    this.listActive.array = getPropDesc(DressSuitUtil.getActiveProp(refId));
    this.listSuit.array = getPropDesc(DressSuitUtil.getSuitProp(refId, level, stage));
    this.lblTitle.text = Language.w207;
    this.lblShow.text = `+${clothingSuitShowBuff}%`;
    this.imgSkill.visible = skill !== '';
    this.htmlSkill.html = Markup.ours(skill);
    this.htmlTip.html = Markup.ours(tip);
  }
}
