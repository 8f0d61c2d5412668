import { type GodRef, TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { GodBuyTipUI } from '#ui/godBuy/GodBuyTip';

/** Announces that the bought god has arrived, and leads to the temple. */
export class GodBuyTip extends view(GodBuyTipUI)<GodRef> {
  protected override onInitUI(): void {
    const { btnOK, lbText, statue } = this.ui;
    const { refId, name } = this.args;
    statue.show(TempleRefMgr.it.getStageRef(refId, 1));
    lbText.text = StringUtil.format(Language.godHasCome, name);
    btnOK.clickHandler = () => {
      pushView(btnOK, 'TempleMain', this.args);
      this.destroy();
    };
  }
}
