import { PathUtil } from '#framework/util/PathUtil';
import { TalentBookHeadItemUI } from '#ui/talent/book/TalentBookHeadItem';
import type { TalentBookVO } from '../../TalentBookMgr';

/** Portrait of a partner. The stars show the level of the page in the partner book. */
export class TalentBookHeadItem extends TalentBookHeadItemUI {
  setData(page: TalentBookVO): void {
    const row = page.getTalentRef();
    this.imgQuality.skin = PathUtil.getItemQualityBg(page.getOrder() + 1);
    this.viewHead.skin = PathUtil.getPaintingHeadBg(row);
    this.viewHead.gray = page.isGrey();
    this.listStar.setData(Math.max(0, page.bookLevel));
  }
}
