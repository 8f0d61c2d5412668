import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';
import type { ObservatoryGuest } from '../ObservatoryRefMgr';
import { ObservatoryUtils } from '../ObservatoryUtils';

interface Stargazing {
  readonly imgGround: Image;
  readonly imgTalent: Image;
  readonly lblName: Label;
  readonly lblWords: Label;
}

/** The partner who asks the stars, and what she says. */
export function showGuest(ui: Stargazing, theme: number, { omieId }: ObservatoryGuest, words: string): void {
  ObservatoryUtils.setViewSkin(theme, ui.imgGround);
  ui.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: omieId });
  ui.lblName.text = TalentRefMgr.it.getTalentRefById(omieId)?.name ?? '';
  ui.lblWords.text = words;
}
