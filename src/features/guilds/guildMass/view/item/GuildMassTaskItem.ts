import { MathUtil } from '#framework/util/MathUtil';
import { TaskState } from '#protocol/net';
import { GuildMassTaskItemUI } from '#ui/guildMass/item/GuildMassTaskItem';
import type { GuildMassTaskVO } from '../../GuildMassTaskVO';

const ICONS = 5;

/** List item with a guild task, its progress, and its rewards for the president and for the members. */
export class GuildMassTaskItem extends GuildMassTaskItemUI {
  set dataSource(task: GuildMassTaskVO) {
    this.setData(task);
  }

  setData(task: GuildMassTaskVO): void {
    const row = task.getRef();
    const progress = task.getTaskProgress();
    const isOpen = task.getTaskState() === TaskState.Accepted;
    this.lbTaskDesc.text = row.name;
    this.imgIcon.skin = `ui/guildMass/assemble_img_textbottom_0${(row.refId % ICONS) + 1}.png`;
    this.lbTaskProgress.text = `${MathUtil.brief(progress)}/${MathUtil.brief(row.count)}`;
    this.lbTaskProgress.color = isOpen ? '#ff625e' : '#3cb560';
    this.bar.value = Math.min(1, progress / row.count);
    this.rewardItemLeft.show(row, true, task.getPresident(), task.getStatus());
    this.rewardItemRight.show(row, false, task.getPresident(), task.getStatus());
  }
}
