import { ItemUtils } from '#data/item/ItemUtils';
import { submit } from '#kit/view/tap';
import { TaskState } from '#protocol/net';
import { GuildMassTaskRewardItemUI } from '#ui/guildMass/item/GuildMassTaskRewardItem';
import { GuildMassProxy } from '../../GuildMassProxy';
import type { GuildMassTaskRef } from '../../GuildMassTaskVO';
import { eGuildTaskStatus } from '../../GuildTaskRules';

/** Reward of a guild task, either for the president or for the other members. */
export class GuildMassTaskRewardItem extends GuildMassTaskRewardItemUI {
  show(row: GuildMassTaskRef, forPresident: boolean, isPresident: boolean, taskStatus: number): void {
    const { btnOK, imgGet, lblTips } = this;
    const status = forPresident === isPresident ? taskStatus : eGuildTaskStatus.noGuild;
    this.imgTitle.skin = `ui/guildMass/assemble_txt_0${forPresident ? 1 : 2}.png`;
    this.list.array = ItemUtils.design2itemList(forPresident ? row.reward : row.memberReward);
    imgGet.visible = status === eGuildTaskStatus.allTaken || status === TaskState.Finished;
    btnOK.visible = status === TaskState.Achieved;
    lblTips.visible = !imgGet.visible && !btnOK.visible;
    btnOK.clickHandler = () => void submit(btnOK, () => GuildMassProxy.re.sendDyGuildMassTaskReward(row.refId));
  }
}
