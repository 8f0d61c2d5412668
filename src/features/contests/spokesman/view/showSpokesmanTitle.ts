import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { PathUtil } from '#framework/util/PathUtil';
import { SpokesmanRewardRefMgr } from '../SpokesmanRefs';

/** The plate with the title of a place in the wealth ranking, the first of which is in office. */
export function showSpokesmanTitle(plate: Image, words: Label, place = 1): void {
  const title = DesignationRefMgr.it.getDesignationRefById(SpokesmanRewardRefMgr.it.getDesignationByLv(place));
  plate.visible = title !== null;
  plate.skin = title ? PathUtil.getTitleUrl(title.designationRefId) : '';
  words.text = title?.name ?? '';
}
