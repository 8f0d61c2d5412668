import { Image } from '#engine/ui/Image';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { TalentBookImgViewUI } from '#ui/talent/book/TalentBookImgView';
import { TalentBookMgr } from '../../TalentBookMgr';

/** The last country has no picture yet. */
const PAINTED = 3;
/** Feet and size of each; those behind are drawn first. */
const PLACES = [
  { x: 120, bottom: 380, scale: 0.7 },
  { x: 630, bottom: 380, scale: 0.7 },
  { x: 255, bottom: 270, scale: 0.86 },
  { x: 505, bottom: 270, scale: 0.86 },
] as const;

/** All partners of a country in one picture; those whose page is still closed have no colour yet. */
export class TalentBookImgView extends view(TalentBookImgViewUI, eOpenRefId.talentBook)<number> {
  private shown = 0;

  protected override onInitUI(): void {
    const { tab, btnShare } = this.ui;
    btnShare.on('click', this, () => gameHooks.showTips(Language.p4));
    for (const [index, item] of tab.items.entries()) item.gray = index >= PAINTED;
    tab.selectHandler = (index: number) => {
      if (index < PAINTED) this.paint(index);
      else {
        gameHooks.showTips(Language.notPainted);
        tab.selectedIndex = this.shown;
      }
    };
  }

  protected override updateUI(): void {
    const index = this.args <= PAINTED ? this.args - 1 : 0;
    this.ui.tab.selectedIndex = index;
    this.paint(index);
  }

  private paint(index: number): void {
    const { imgLand, boxContent } = this.ui;
    this.shown = index;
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
