import type { Image } from '#engine/ui/Image';
import { type TalentRef, TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';

interface PartnerSlot {
  readonly imgQuality: Image;
  readonly imgHead: Image;
}

/** Shows a partner's portrait and quality. If no partner has the id, shows an empty slot and returns null. */
export function showPartnerHead(
  { imgHead, imgQuality }: PartnerSlot,
  talentRefId: number,
  order?: number,
): TalentRef | null {
  const row = TalentRefMgr.it.getTalentRefById(talentRefId);
  imgQuality.skin = row ? PathUtil.getItemQualityBg((order ?? row.order) + 1) : 'ui/kit/itemEmpty.png';
  imgHead.skin = row ? PathUtil.getPaintingHeadBg(row) : '';
  return row;
}
