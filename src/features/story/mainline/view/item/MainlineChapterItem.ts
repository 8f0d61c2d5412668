import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { numberToChinese } from '#framework/util/NumberFormat';
import { ScaleUtils } from '#framework/util/ScaleUtils';
import { StringUtil } from '#framework/util/StringUtil';
import { MainlineChapterItemUI } from '#ui/mainline/item/MainlineChapterItem';
import { MainlineProxy } from '../../MainlineProxy';

const OUTLINE = { on: '#d99c5b', off: '#eb7e91' };

/** Tab that selects a chapter of the story. Pulses while the chapter has unclaimed rewards. */
export class MainlineChapterItem extends MainlineChapterItemUI {
  set dataSource(chapter: number) {
    this.lbName.text = StringUtil.format(Language.p542, numberToChinese(chapter));
    const isDue = MainlineProxy.re.hasChapterReward(chapter);
    this.imgRed.visible = isDue;
    if (isDue) ScaleUtils.scale(this.boxAll, 1.05);
    else ScaleUtils.stopScale(this.boxAll);
  }

  set selected(on: boolean) {
    // The edition for app store reviews (`isAudit`) highlights the unselected tabs instead of the selected one.
    const isLit = on !== Global.isAudit;
    this.imgSelect.visible = isLit;
    this.lbName.strokeColor = isLit ? OUTLINE.on : OUTLINE.off;
  }
}
