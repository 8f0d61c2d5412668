import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryItemUI } from '#ui/superFactory/item/SuperFactoryItem';
import { RPSuperFactoryPath } from '../../badges';
import { SuperFactoryInfoVO } from '../../SuperFactoryInfoVO';
import type { SuperFactoryRef } from '../../SuperFactoryRefs';

const LIFT = -10;
const PICTURES: Readonly<Record<number, string>> = {
  [SuperFactoryState.free]: 'ui/superFactory/cg_05_1.png',
  [SuperFactoryState.producing]: 'ui/superFactory/cg_05_2.png',
};

/** Small picture of a factory with its state and badge. */
export class SuperFactoryItem extends SuperFactoryItemUI {
  setData(entry: SuperFactoryInfoVO | SuperFactoryRef, isChosen: boolean, isOpen: boolean): void {
    const record = entry instanceof SuperFactoryInfoVO ? entry : null;
    const row = record ? record.ref! : (entry as SuperFactoryRef);
    this.imgBg.skin = PathUtil.getFactory(row.itemBg);
    this.boxContent.y = isChosen ? LIFT : 0;
    this.imgLock.visible = !isOpen;
    this.boxName.visible = !isOpen || !record;
    this.labLock.text = row.desc;
    this.imgItem.visible = this.imgState.visible = record !== null;
    this.imgItem.skin = record?.productId ? new ItemVO(record.productId).getItemIcon() : '';
    this.imgRed.visible = record !== null && record.state !== SuperFactoryState.free;
    this.imgState.skin = PICTURES[record?.state ?? 0] ?? 'ui/superFactory/cg_05_3.png';
    RPMgr.setNode(this, RPSuperFactoryPath.itemPath(row.refId));
  }
}
