/*
 * Turns a level's row, with the `isReached` flag that `LuckyCatReward` adds, into the texts and
 * icons of a list entry.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { LuckyCatRewardItemUI } from '#ui/luckyCat/item/LuckyCatRewardItem';
import { type CatLevelRef, LuckyCatRefMgr } from '../../LuckyCatRefMgr';

/** Row in the list of cat levels: income, reward, and whether the level is reached. */
export class LuckyCatRewardItem extends LuckyCatRewardItemUI {
  set dataSource(row: (CatLevelRef & { readonly isReached: boolean }) | undefined) {
    // Without a row, the previous content stays.
    if (!row) return;
    const { level, makeMoneySpeed, desc, reward, isReached } = row;
    const isLast = level === LuckyCatRefMgr.it.getMaxLevel();
    this.lblLevel.text = `${level}${isLast ? '+' : ''}`;
    this.lblEffect.text = `+${makeMoneySpeed}${Language.b30}`;
    this.lblDesc.text = desc;
    this.listReward.array = ItemUtils.design2itemList(reward);
    this.imgDone.visible = !isLast && isReached;
    // The last row keeps its own text and never gets the done mark, even when reached. Other rows
    // show either the mark or the text for unreached levels.
    this.lblState.text = isLast ? Language.m75 : isReached ? '' : Language.p905;
  }
}
