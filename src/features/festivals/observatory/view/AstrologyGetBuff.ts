import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { AstrologyGetBuffUI } from '#ui/observatory/AstrologyGetBuff';
import { astrologyBonusIcon, formatAstrologyBonus } from './addition';

/** Announces the bonus or penalty on today's contest scores that an astrology question has brought. */
export class AstrologyGetBuff extends view(AstrologyGetBuffUI)<number> {
  protected override updateUI(): void {
    this.ui.imgBuff.skin = astrologyBonusIcon(this.args);
    this.ui.lblBuff.text = StringUtil.format(Language.m105, formatAstrologyBonus(this.args));
  }
}
