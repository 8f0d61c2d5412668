import type { Node } from '#engine/Node';
import { Box } from '#engine/ui/Box';
import {
  type GlobalTalentCityRef,
  GlobalTalentCityRefMgr,
  GlobalTalentRefMgr,
} from '#features/partners/globalTalent/GlobalTalentRefs';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { SoulmatePlayerMainDialogUI } from '#ui/soulmate/SoulmatePlayerMainDialog';
import type { SoulmateInfoVO } from '../SoulmateProxy';
import { SoulmateRefMgr } from '../SoulmateRefs';

/** City that a soulmate looks after. */
export const soulmateCity = (soulmate: number): GlobalTalentCityRef | undefined =>
  GlobalTalentCityRefMgr.it.getRefs().find(({ soulMateRefId }) => soulMateRefId === soulmate);

/** Shows a soulmate's model, scaled to the height of `box`. Replaces the previous model. */
export function showSoulmateModel(box: Node, clothes: number): void {
  box.destroyChildren();
  DressHelper.putMaleModel(clothes, box.addChild(new Box()).size(box.width, box.height));
}

/** Shows a soulmate in front of his city, in the given clothes or in his usual ones. */
export function showSoulmate(ui: SoulmatePlayerMainDialogUI, soulmate: number, clothes?: number): void {
  const city = soulmateCity(soulmate);
  const row = SoulmateRefMgr.it.getSoulmateRefById(soulmate);
  ui.imgGround.skin = `ui/globalTalent/land_${city?.refId ?? 1}.png`;
  ui.lbName.text = row?.name ?? '';
  ui.lbCity.text = city?.name ?? '';
  showSoulmateModel(ui.boxMale, clothes || (row?.clothingRefId ?? 0));
}

/** Shows the player's intimacy with a soulmate, and the intimacy that unlocks the next partner in his city. */
export function showIntimacy(ui: SoulmatePlayerMainDialogUI, info: SoulmateInfoVO): void {
  const { intimacy } = info.soulmateIntimacyInfoVO;
  const [next] = GlobalTalentRefMgr.it
    .getGlobalTalentRefByCity(soulmateCity(info.soulmateRefId)?.refId ?? 0)
    .filter(({ soulMateIntimacy }) => soulMateIntimacy > intimacy)
    .sort((a, b) => a.soulMateIntimacy - b.soulMateIntimacy);
  const { soulmateWords } = Language;
  ui.boxNear.visible = true;
  ui.barNear.value = next ? intimacy / next.soulMateIntimacy : 1;
  ui.lbNear.text = next ? `${intimacy}/${next.soulMateIntimacy}` : intimacy;
  ui.lbNext.text = next
    ? StringUtil.format(soulmateWords.next, TalentRefMgr.it.getTalentRefById(next.talentRefId)?.name)
    : soulmateWords.all;
}
