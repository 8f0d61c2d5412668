import { RPMgr } from '#data/redpoint/RPMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { MakeMoneyItemUI } from '#ui/makeMoney/item/MakeMoneyItem';
import type { WayToEarn } from '../../entries';

/** List item for one way to earn more money, with a button that opens the related view. */
export class MakeMoneyItem extends MakeMoneyItemUI {
  set dataSource(entry: WayToEarn) {
    const { value, progress } = entry;
    this.name = entry.name;
    this.imgIcon.skin = PathUtil.getSystemIcon(entry.icon);
    this.lbName.text = entry.label;
    this.lbTitle.text = entry.title;
    this.boxValue.visible = !!value;
    if (value) [this.lb1.text, this.lb2.text] = value;
    this.progress.visible = !!progress;
    if (progress) this.progress.setData(...progress);
    RPMgr.setIcon(entry.calls ?? false, this.btnGo);
  }
}
