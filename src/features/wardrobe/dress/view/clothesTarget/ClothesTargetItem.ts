import { RPMgr } from '#data/redpoint/RPMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { ClothesTargetItemUI } from '#ui/dress/clothesTarget/ClothesTargetItem';
import { ClothesTargetMgr } from '../../ClothesTargetMgr';

/** Task in the list of clothes targets, with the icon of the piece of clothing that the player gets for the task. */
export class ClothesTargetItem extends ClothesTargetItemUI {
  set dataSource(task: CmdTaskInfoVO) {
    const row = ClothesTargetMgr.it.getRefById(task.taskRefId);
    if (!row) return;
    this.imgIcon.skin = PathUtil.getSuitIcon(row.icon);
    this.txtName.text = row.name;
    RPMgr.setIcon(task.state === TaskState.Achieved, this);
  }

  set selected(on: boolean) {
    this.imgCard.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }
}
