import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eImgTalentBg } from '#framework/enums/talents';
import { PathUtil } from '#framework/util/PathUtil';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import type { TalentInfoVO } from '../TalentInfoVO';

interface Portrait {
  readonly imgGround: Image;
  readonly imgTalent: Image;
  readonly lbName: Label;
  readonly stars: CommonStarItem;
}

/** Behind a partner, in the colour of her quality. */
export const groundOf = ({ order }: TalentInfoVO): string =>
  PathUtil.getPageBg(eImgTalentBg[order] ?? eImgTalentBg[1]!);

/** Whose page it is. */
export function showWho({ imgGround, imgTalent, lbName, stars }: Portrait, talent: TalentInfoVO): void {
  const { ref, star } = talent;
  imgGround.skin = groundOf(talent);
  imgTalent.skin = PathUtil.getPaintingLargeBg(ref);
  lbName.text = ref.name;
  stars.setData(star);
}
