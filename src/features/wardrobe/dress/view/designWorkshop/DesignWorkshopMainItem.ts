import { Markup } from '#engine/text/markup';
import { ColorConsts } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { DesignWorkshopMainItemUI } from '#ui/dress/designWorkshop/DesignWorkshopMainItem';
import { DesignWorkshopProxy } from '../../DesignWorkshopProxy';
import type { WorkshopSuit } from '../../DesignWorkshoRefMgr';
import { DressHelper } from '../../DressHelper';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

const UNFINISHED = '#Fe5757';

/** Suit that the player can make in the workshop, with the number of finished pieces. */
export class DesignWorkshopMainItem extends DesignWorkshopMainItemUI {
  private suit = 0;
  private worn = 0;

  constructor() {
    super();
    this.on('click', this, () => {
      if (DesignWorkshopProxy.re.getInfoById(this.suit)?.unlock) pushView(this, 'DesignWorkshopMakeView', this.suit);
      else UIHelper.showTips(Language.zz92);
    });
  }

  set dataSource(row: WorkshopSuit) {
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(row.suitRefId);
    if (!suit) return;
    const info = DesignWorkshopProxy.re.getInfoById(suit.refId);
    const [made, total] = [info?.makeRefIds.length ?? 0, suit.clothingRefIds.length];
    this.suit = suit.refId;
    this.txtName.text = suit.name;
    this.htmlTip.html = Markup.ours(suit.tip);
    this.txtCount.text = StringUtil.format(Language.x136, made, total);
    this.txtCount.color = made >= total ? ColorConsts.GREEN : UNFINISHED;
    this.bar.value = made / total;
    this.imgDone.visible = made >= total;
    this.boxLock.visible = !info?.unlock;
    this.txtLock.text = row.lockDesc;
    DressUtil.setStarByCount(this.viewStar, suit.star);
    if (this.worn !== suit.refId) DressHelper.putModelWithSuit(this.boxModel, suit.refId);
    this.worn = suit.refId;
  }
}
