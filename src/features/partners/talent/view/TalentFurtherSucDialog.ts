import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import { celebrate } from '#kit/reward/celebrate';
import { TalentFurtherSucDialogUI } from '#ui/talent/TalentFurtherSucDialog';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentUtil } from '../TalentUtil';

/** Popup about a partner's new star. Lists the attributes that the last upgrade step has raised. */
export class TalentFurtherSucDialog extends view(TalentFurtherSucDialogUI)<readonly [talent: TalentInfoVO]> {
  protected override updateUI(): void {
    const { ui } = this;
    const [{ talentRefId, star, starRefId }] = this.args;
    ui.imgPeople.skin = PathUtil.getPaintingLargeBg({ talentId: talentRefId });
    ui.uiStarOld.setData(star - 1);
    ui.uiStarNew.isPlay = true;
    ui.uiStarNew.setData(star);
    ui.listAttr.array = TalentUtil.getBookStarCountByStar(talentRefId, starRefId - 1)
      .filter(({ countOne, countTwo }) => countOne !== countTwo)
      .map(({ name, countOne, countTwo }): ListedAttribute => ({ name, now: countOne, next: countTwo }));
    celebrate(ui, 'rare');
  }
}
