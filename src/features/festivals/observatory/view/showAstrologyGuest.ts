import type { Box } from '#engine/ui/Box';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';
import type { AstrologyGuest } from '../ObservatoryRefMgr';
import { ObservatoryUtils } from '../ObservatoryUtils';

/** Minimum height of the text in pixels: room for three lines. */
const MIN_WORDS_HEIGHT = 120;

interface Stargazing {
  readonly boxSheet: Box;
  readonly imgGround: Image;
  readonly imgTalent: Image;
  readonly lblName: Label;
  readonly lblWords: Label;
}

/** Shows the partner who has an astrology question, with the given text. */
export function showAstrologyGuest(ui: Stargazing, theme: number, { omieId }: AstrologyGuest, words: string): void {
  ObservatoryUtils.setViewSkin(theme, ui.imgGround);
  ui.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: omieId });
  ui.lblName.text = TalentRefMgr.it.getTalentRefById(omieId)?.name ?? '';
  ui.lblWords.text = words;
  // Enlarge the text's background for longer texts.
  const height = Math.max(MIN_WORDS_HEIGHT, ui.lblWords.contentHeight);
  ui.boxSheet.height += height - ui.lblWords.height;
  ui.lblWords.height = height;
}
