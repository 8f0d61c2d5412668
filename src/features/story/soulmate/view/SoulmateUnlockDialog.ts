import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { SoulmateUnlockDialogUI } from '#ui/soulmate/SoulmateUnlockDialog';
import { SoulmateRefMgr } from '../SoulmateRefs';
import { soulmateCity } from './showSoulmate';

/** Introduces a soulmate that the player has just met. */
export class SoulmateUnlockDialog extends view(SoulmateUnlockDialogUI)<readonly [soulmate: number]> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [id] = this.args;
    ui.imgPeople.skin = `ui/globalTalent/junshan_img_${id}big.png`;
    ui.lbName.text = SoulmateRefMgr.it.getSoulmateRefById(id)?.name ?? '';
    ui.lbDesc.text = StringUtil.format(Language.soulmateWords.meet, soulmateCity(id)?.name);
    celebrate(ui, 'great');
  }
}
