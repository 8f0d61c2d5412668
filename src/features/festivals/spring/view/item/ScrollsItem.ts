import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { BitmapFontName } from '#kit/assets/FontConfig';
import { ScrollsItemUI } from '#ui/spring/item/ScrollsItem';
import { isClaimed, isReady, type Scroll, wordsOf } from '../../festival';
import type { Spring } from '../../SpringProxy';
import { shine } from '../shine';

const [DIM, LIT]: readonly BitmapFontName[] = ['chunjiehuodongzi_0', 'chunjiehuodongzi_1'];
/** The middle of its paper, and how far the words are apart. */
const [MIDDLE, STEP] = [203, 82];

/** A scroll, its words, and what it brings. Words light up with the first one that she owns. */
export class ScrollsItem extends ScrollsItemUI {
  override $varName = 'ScrollsItem';

  update(record: Spring, scroll: Scroll): void {
    const { boxReward, imgDone, imgReward, lbState } = this;
    const [isHers, isComplete] = [isClaimed(record, scroll), isReady(record, scroll)];
    const words = wordsOf(scroll);
    for (const [index, label] of [this.lbl0, this.lbl1, this.lbl2].entries()) {
      const word = words[index];
      label.visible = !!word;
      if (!word) continue;
      label.text = word.itemName;
      label.font = (isHers || word.getBagCount() > 0 ? LIT : DIM)!;
      label.y = MIDDLE + (index - (words.length - 1) / 2) * STEP - label.height / 2;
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
    shine(this.boxEffect, isComplete);
  }
}
