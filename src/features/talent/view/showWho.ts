import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { PathUtil } from '#framework/util/PathUtil';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import type { TalentInfoVO } from '../TalentInfoVO';

interface Portrait {
  readonly imgTalent: Image;
  readonly lbName: Label;
  readonly stars: CommonStarItem;
}

/** Whose page it is. */
export function showWho({ imgTalent, lbName, stars }: Portrait, { ref, star }: TalentInfoVO): void {
  imgTalent.skin = PathUtil.getPaintingLargeBg(ref);
  lbName.text = ref.name;
  stars.setData(star);
}
