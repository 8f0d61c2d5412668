import { ItemUtils } from '#data/item/ItemUtils';
import { ItemColor } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BargainTrickItemUI } from '#ui/bargain/item/BargainTrickItem';
import { BargainProxy } from '../../BargainProxy';
import { BargainRefMgr } from '../../BargainRefMgr';

/** A card in the player's hand, with its score and price. */
export class BargainTrickItem extends BargainTrickItemUI {
  update(trick: number): void {
    const row = BargainRefMgr.it.getRandom(trick);
    if (!row) return;
    const { level } = row;
    const cost = BargainRefMgr.it.getLevel(BargainProxy.re.getCurStage(), level)?.cost;
    const [price] = ItemUtils.design2itemList(cost);
    this.imgBg.skin = PathUtil.getBargain(row.buildingPath);
    this.imgLevel.skin = `ui/bargain/dh_1${3 + level}.png`;
    this.lbName.text = row.name;
    // Colours are stored by item quality. A card of level 1 has the colour of quality 2.
    this.lbName.color = ItemColor[level + 1]!;
    this.lbShare.text = `${Language.p257}:+${row.share}`;
    this.imgCost.skin = price?.getItemIcon() ?? '';
    this.lbCost.text = price ? `-${MathUtil.brief(price.count)}` : '';
    this.boxDesc.visible = row.desc !== '';
    this.lbDesc.text = row.desc;
  }
}
