import { Image } from '#engine/ui/Image';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { TalentBookImgViewUI } from '#ui/talent/book/TalentBookImgView';
import { TalentBookMgr } from '../../TalentBookMgr';

/**
 * Positions of the partners in the group picture, from back to front, in pixels. `x` is the middle of the partner, and
 * `bottom` the distance from the lower edge.
 */
const PLACES = [
  { x: 120, bottom: 380, scale: 0.7 },
  { x: 630, bottom: 380, scale: 0.7 },
  { x: 255, bottom: 270, scale: 0.86 },
  { x: 505, bottom: 270, scale: 0.86 },
] as const;

/** Group picture of a country's partners. Partners whose page in the partner book isn't active are gray. */
export class TalentBookImgView extends view(TalentBookImgViewUI, eOpenRefId.talentBook)<number> {
  protected override onInitUI(): void {
    this.ui.tab.selectHandler = (index: number) => this.paint(index);
  }

  protected override updateUI(): void {
    this.ui.tab.selectedIndex = this.args - 1;
  }

  private paint(index: number): void {
    const { imgLand, boxContent } = this.ui;
    imgLand.skin = PathUtil.getCountryLand(index + 1);
    boxContent.destroyChildren();
    const pages = TalentBookMgr.ins().getTalentsOfCountry(index + 1);
    for (const [i, { x, bottom, scale }] of PLACES.entries()) {
      const page = pages[i];
      if (!page) continue;
      const figure = new Image();
      figure.name = page.getImgName();
      figure.skin = PathUtil.getPaintingFigure(page.talentRefId);
      figure.gray = !page.isActive();
      figure.size(460, 880).scale(scale);
      boxContent.addChild(figure);
      figure.x = x - 230 * scale;
      figure.bottom = bottom;
    }
  }
}
