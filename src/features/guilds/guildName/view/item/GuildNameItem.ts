import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eGuildTaskStatus } from '#features/guilds/guildMass/GuildTaskRules';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { TaskState } from '#protocol/net';
import { GuildNameItemUI } from '#ui/guildName/item/GuildNameItem';
import { GuildNameProxy } from '../../GuildNameProxy';
import type { GuildNameTaskVO } from '../../GuildNameTaskVO';
import { eAffixTaskType, nameWithoutAffix } from '../../NameRules';

const ICONS = 5;

/** List item with a guild task of the activity in which members add a common word to their names. */
export class GuildNameItem extends GuildNameItemUI {
  set dataSource(task: GuildNameTaskVO) {
    this.setData(task);
  }

  setData(task: GuildNameTaskVO): void {
    const { btn, imgReceive, lbTaskProgress } = this;
    const { refId, name, count, reward } = task.getRef();
    const status = task.getStatus();
    const isOpen = task.getTaskState() === TaskState.Accepted;
    const isReady = status === TaskState.Achieved;
    this.lbTaskDesc.text = name;
    this.imgIcon.skin = `ui/guildName/assemble_img_textbottom_0${(refId % ICONS) + 1}.png`;
    this.lblFinish.visible = task.getTaskState() >= TaskState.Achieved;
    lbTaskProgress.text = `${MathUtil.brief(task.getTaskProgress())}/${MathUtil.brief(count)}`;
    lbTaskProgress.color = isOpen ? '#fd5858' : '#3c9244';
    this.listReward.array = ItemUtils.design2itemList(reward);
    imgReceive.visible = status === TaskState.Finished || status === eGuildTaskStatus.allTaken;
    btn.visible = !imgReceive.visible;
    btn.skin = `ui/kit/${isReady ? 'smallGold' : 'smallPlain'}.png`;
    btn.label = isReady ? Language.p200 : Language.p905;
    btn.gray = !isReady;
    RPMgr.setIcon(isReady, btn);
    btn.clickHandler = () => this.claim(task);
  }

  private claim({ type, getRef }: GuildNameTaskVO): void {
    const { re } = GuildNameProxy;
    const carriesIt = nameWithoutAffix(GlobalData.player.nickname, re.prefixName) !== '';
    if (type === eAffixTaskType.deeds || carriesIt)
      void submit(this.btn, () => re.sendDyGuildNameReward(getRef().refId));
    else UIHelper.showTips(Language.c96);
  }
}
