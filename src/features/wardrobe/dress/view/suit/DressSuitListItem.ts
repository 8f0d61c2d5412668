import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { DressSuitListItemUI } from '#ui/dress/suit/DressSuitListItem';
import { DressHelper } from '../../DressHelper';
import { DressProxy } from '../../DressProxy';
import { ClothingSuitRefMgr, type Suit } from '../../DressRefs';
import { DressSuitUtil } from '../../DressSuitUtil';
import { DressUtil } from '../../DressUtil';
import { SuitProxy } from '../../SuitProxy';

/** Suit in a list. A badge shows that the player can claim the suit's reward or, with `canRaise`, upgrade the suit. */
export class DressSuitListItem extends DressSuitListItemUI {
  setData(suit: Suit, canRaise: boolean): void {
    const { refId, name, star, clothingRefIds: pieces } = suit;
    const { stage, level } = SuitProxy.re.getInfo(refId);
    DressHelper.putSuit(refId, this.boxSuit);
    DressUtil.setStarByCount(this.viewStar, star);
    this.lblName.text = name;
    this.lblOwned.text = DressUtil.countOwned(pieces);
    this.lblTotal.text = `/${pieces.length}`;
    this.lblLevel.visible = DressProxy.re.isGetSuit(refId) && ClothingSuitRefMgr.it.canLevel(suit);
    this.lblLevel.text = StringUtil.format(Language.w202, stage, level);
    RPMgr.setIcon(DressSuitUtil.hasRP(suit) || (canRaise && DressSuitUtil.hasRP1(suit)), this);
  }
}
