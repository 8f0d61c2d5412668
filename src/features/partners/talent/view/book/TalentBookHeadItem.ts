import { PathUtil } from '#framework/util/PathUtil';
import { TalentBookHeadItemUI } from '#ui/talent/book/TalentBookHeadItem';
import type { TalentBookVO } from '../../TalentBookMgr';

/** Portrait of a partner in the partner book. The stars show the level of the partner's page. */
export class TalentBookHeadItem extends TalentBookHeadItemUI {
  setData(page: TalentBookVO): void {
    const row = page.getTalentRef();
    this.imgQuality.skin = PathUtil.getItemQualityBg(page.getOrder() + 1);
    this.viewHead.skin = PathUtil.getPaintingHeadBg(row);
    this.viewHead.gray = page.isGrey();
    this.listStar.setData(Math.max(0, page.bookLevel));
  }
}
