import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import { InvestBuildingItemUI } from '#ui/invest/item/InvestBuildingItem';
import { RPInvestPath } from '../../badges';
import { InvestProxy } from '../../InvestProxy';
import { type InvestGuildPointRef, InvestRefMgr } from '../../InvestRefMgr';

/** List item for a stronghold (a building of the guild), with its level and the goods needed for the next level. */
export class InvestBuildingItem extends InvestBuildingItemUI {
  set dataSource(row: InvestGuildPointRef) {
    const { pointId, name, icon } = row;
    const level = InvestProxy.re.getGuildPointVO(pointId)?.level ?? 0;
    const cost = InvestRefMgr.it.getGuildPointLevelRef(pointId, level)?.cost ?? '';
    this.lblName.text = name;
    this.imgIcon.skin = PathUtil.getInvestIcon(icon);
    this.lblLv.text = `${level}/${InvestRefMgr.it.getGuildPointMaxLevel(pointId)}`;
    this.imgMax.visible = cost === '';
    this.boxCost.visible = cost !== '';
    const goods = ItemUtils.design2itemList(cost);
    this.boxCost.renderHandler = (cell: Node, index: number) => {
      (cell as Image).skin = goods[index]!.getItemIcon();
    };
    this.boxCost.array = goods;
    RPMgr.setNode(this, RPInvestPath.buildingItemPath(pointId));
  }
}
