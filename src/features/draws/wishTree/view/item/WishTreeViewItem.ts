import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { WishTreeViewItemUI } from '#ui/wishTree/item/WishTreeViewItem';
import type { DrawnSuit } from '../../suitsAmong';

/** Suit whose pieces can be won in a lottery, with a list of these pieces. */
export class WishTreeViewItem extends WishTreeViewItemUI {
  set dataSource(suit: DrawnSuit) {
    const { isLimited, items, star, suitId, title } = suit;
    this.imgSuit.skin = PathUtil.getItem(DressUtil.suitItem(suitId));
    this.lbName.text = title;
    this.viewStar.showStars(star);
    this.boxLimit.visible = isLimited;
    this.listClothes.array = items;
    this.btnView.clickHandler = () => DressUtil.openDressSuitDetailView(suitId, 'WishTreeViewItem');
  }
}
