import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { WishTreeViewItemUI } from '#ui/wishTree/item/WishTreeViewItem';
import type { LotterySuit } from '../../suitsAmong';

/** Shows a suit of clothes, and a list of its pieces that the player can win in a lottery. */
export class WishTreeViewItem extends WishTreeViewItemUI {
  set dataSource(suit: LotterySuit) {
    const { isLimited, items, star, suitId, title } = suit;
    this.imgSuit.skin = PathUtil.getItem(DressUtil.suitItem(suitId));
    this.lbName.text = title;
    this.viewStar.showStars(star);
    this.boxLimit.visible = isLimited;
    this.listClothes.array = items;
    this.btnView.clickHandler = () => DressUtil.openDressSuitDetailView(suitId, 'WishTreeViewItem');
  }
}
