import { clock } from '#engine/Clock';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { MainlineChapterEffectView2UI } from '#ui/mainline/MainlineChapterEffectView2';
import { MainlineProxy } from '../MainlineProxy';

const FADE_MS = 800;
const LEAVE_MS = 1000;
const END_MS = 2000;
const FIRST_LINE = 10;
/** Characters in chapter titles. The index of a character is the number in the file name of its picture. */
const PICTURES = '零一二三四五六七八九十第章百';
/** Returns a character's picture. Only one digit of the path is computed, so that the build can find the files. */
const pictureOf = (letter: string): string => {
  const number = PICTURES.indexOf(letter);
  return number < 10
    ? `ui/plot/fontui_plot_img_chapter_0${number}.png`
    : `ui/plot/fontui_plot_img_chapter_1${number - 10}.png`;
};

/** Banner that announces a new chapter. */
export class MainlineChapterEffect extends view(MainlineChapterEffectView2UI, eOpenRefId.main)<number | undefined> {
  static override readonly NAME: string = 'MainlineChapterEffect';

  protected override updateUI(): void {
    const { boxContent, boxTitle, lbName, lbDesc1, lbDesc2 } = this.ui;
    const chapter = this.args || MainlineProxy.re.getCurrentChapterId();
    const { ref } = MainlineProxy.re.chapterUnlock(chapter);
    const letters = [...StringUtil.format(Language.p542, numberToChinese(chapter))];
    boxTitle.removeChildren();
    for (const letter of letters) {
      const picture = new Image();
      picture.skin = pictureOf(letter);
      boxTitle.addChild(picture);
    }
    lbName.text = ref?.name ?? '';
    lbDesc1.text = ref?.desc.slice(0, FIRST_LINE) ?? '';
    lbDesc2.text = ref?.desc.slice(FIRST_LINE) ?? '';
    boxContent.alpha = 0;
    tween(boxContent, { alpha: 1 }, FADE_MS);
    clock.once(LEAVE_MS, this, () => tween(boxContent, { alpha: 0 }, FADE_MS));
    clock.once(END_MS, this, this.destroy);
  }

  protected override onClose(): void {
    MainlineProxy.re.isChapterEffect = false;
  }
}
