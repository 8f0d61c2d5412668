import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { SuitSubAttrUI } from '#ui/dress/suit/SuitSubAttr';
import type { Suit } from '../../DressRefs';
import { DressSuitUtil } from '../../DressSuitUtil';
import { SuitProxy } from '../../SuitProxy';
import { suitSkillText } from './suitSkill';

/** Attributes that a suit adds by its pieces, by being complete and by upgrades, and its skill. */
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
