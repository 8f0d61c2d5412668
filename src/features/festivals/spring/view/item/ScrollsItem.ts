import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { BitmapFontName } from '#kit/assets/FontConfig';
import { ScrollsItemUI } from '#ui/spring/item/ScrollsItem';
import { canClaimScroll, type FestivalScroll, isScrollClaimed, parseScrollWords } from '../../festival';
import type { SpringRecord } from '../../SpringProxy';
import { toggleShine } from '../toggleShine';

/**
 * Text styles of words that the player lacks, and of words that the player owns. `color` applies to characters that the
 * bitmap font doesn't contain.
 */
const [MISSING_STYLE, OWNED_STYLE]: readonly { readonly font: BitmapFontName; readonly color: string }[] = [
  { font: 'chunjiehuodongzi_0', color: '#b9a79c' },
  { font: 'chunjiehuodongzi_1', color: '#f0605c' },
];
/** Layout of the words on a scroll, in pixels. The narrow spacing is for more than `MAX_WIDE_WORDS` words. */
const [WIDE_SPACING, NARROW_SPACING, MAX_WIDE_WORDS, MAX_WORDS_HEIGHT] = [82, 56, 3, 250];

/** Scroll with its words and its reward. Words that the player owns are highlighted. */
export class ScrollsItem extends ScrollsItemUI {
  update(record: SpringRecord, scroll: FestivalScroll): void {
    const { boxReward, imgDone, imgReward, lbState } = this;
    const [isHers, isComplete] = [isScrollClaimed(record, scroll), canClaimScroll(record, scroll)];
    const words = parseScrollWords(scroll);
    const step = words.length > MAX_WIDE_WORDS ? NARROW_SPACING : WIDE_SPACING;
    const { lbl0, lbl1, lbl2, lbl3, lbl4, lbl5, lbl6 } = this;
    this.boxWords.scale(Math.min(1, MAX_WORDS_HEIGHT / (words.length * step)));
    for (const [index, label] of [lbl0, lbl1, lbl2, lbl3, lbl4, lbl5, lbl6].entries()) {
      const word = words[index];
      label.visible = !!word;
      if (!word) continue;
      label.text = word.itemName;
      Object.assign(label, isHers || word.getBagCount() > 0 ? OWNED_STYLE : MISSING_STYLE);
      label.y = (index - (words.length - 1) / 2) * step - label.height / 2;
      label.clickHandler = (tap) => {
        tap.stopPropagation();
        ItemUtils.showCustomItemDetail(word, { tap });
      };
    }
    imgReward.skin = ItemUtils.design2itemList(scroll.collectReward)[0]?.getItemIcon() ?? '';
    imgDone.visible = isHers;
    boxReward.gray = !isHers && !isComplete;
    lbState.text = scroll.title;
    RPMgr.setIcon(isComplete, boxReward);
    toggleShine(this.boxEffect, isComplete);
  }
}
