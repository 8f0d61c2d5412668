import { qualityNameColours } from '#assets/art/tokens';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { TalentGetDialogUI } from '#ui/talent/TalentGetDialog';
import { TalentRefMgr } from '../TalentRefs';

/** Popup that introduces a partner when the player gets the partner. */
export class TalentGetDialog extends view(TalentGetDialogUI)<readonly [talent: number, source?: string]> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const row = TalentRefMgr.it.getTalentRefById(this.args[0]);
    if (!row) return;
    ui.imgPeople.skin = PathUtil.getPaintingLargeBg(row);
    ui.lbName.text = row.name;
    ui.lbName.color = qualityNameColours[row.order] ?? ui.lbName.color;
    ui.lbDesc.text = row.desc;
    celebrate(ui, 'great');
  }
}
