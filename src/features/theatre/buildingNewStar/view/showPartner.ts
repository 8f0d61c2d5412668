import type { Image } from '#engine/ui/Image';
import { type TalentRef, TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';

interface Place {
  readonly imgQuality: Image;
  readonly imgHead: Image;
}

/** A partner's head in the colour of her quality, or an empty place where there is nobody. */
export function showPartner({ imgHead, imgQuality }: Place, talentRefId: number, order?: number): TalentRef | null {
  const row = TalentRefMgr.it.getTalentRefById(talentRefId);
  imgQuality.skin = row ? PathUtil.getItemQualityBg((order ?? row.order) + 1) : 'ui/kit/itemEmpty.png';
  imgHead.skin = row ? PathUtil.getPaintingHeadBg(row) : '';
  return row;
}
