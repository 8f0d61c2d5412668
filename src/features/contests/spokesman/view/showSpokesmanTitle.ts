import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { PathUtil } from '#framework/util/PathUtil';
import { SpokesmanRewardRefMgr } from '../SpokesmanRefs';

/** Shows the title for a rank in the wealth ranking, by default the spokesman's. */
export function showSpokesmanTitle(plate: Image, words: Label, place = 1): void {
  const title = DesignationRefMgr.it.getDesignationRefById(SpokesmanRewardRefMgr.it.getDesignationByLv(place));
  plate.visible = title !== null;
  plate.skin = title ? PathUtil.getTitleUrl(title.designationRefId) : '';
  words.text = title?.name ?? '';
}
