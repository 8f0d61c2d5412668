import { ItemUtils } from '#data/item/ItemUtils';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { rankRewards } from '#kit/view/rankPage';
import { CmdCode } from '#protocol/codes';
import { DyRankActivityRewardViewUI } from '#ui/dynamicActivity/dyRankActivity/DyRankActivityRewardView';
import { activityView } from '../../activity/view/activityView';
import { GuildProxy } from '../../guild/GuildProxy';
import { RankProxy } from '../../rank/RankProxy';
import { memberReward, ownReward } from '../claims';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import type { DyRankActivityVO } from '../DyRankActivityVO';

/** What the places of a contest win, and for guilds those of their members too. */
export class DyRankActivityRewardView extends view(DyRankActivityRewardViewUI)<readonly [record: DyRankActivityVO]> {
  private isMembers = false;

  protected override listens(): Listens {
    const { RankInfo, DynamicGuildMemberRank, DynamicRankActivityReward } = CmdCode;
    return on([RankInfo, DynamicGuildMemberRank, DynamicRankActivityReward], this.updateUI);
  }

  protected override onInitUI(): void {
    const [{ activityId, isGuild, rankType }] = this.args;
    if (!activityView(this, activityId)) return;
    bindTabs(this.ui.tabReward, isGuild ? [false, true] : [false], {
      label: (isMembers) => (isMembers ? Language.memberReward : Language.contestReward),
      closed: (isMembers) => (isMembers && !GuildProxy.re.isMember ? Language.p176 : ''),
      select: (isMembers) => {
        this.isMembers = isMembers;
        this.updateUI();
      },
    });
    if (!rankType) return;
    void RankProxy.re.sendRankInfo(rankType);
    if (isGuild) void DyRankActivityProxy.re.sendGuildMemberRank(activityId, rankType);
  }

  protected override updateUI(): void {
    const [record] = this.args;
    const { isMembers, ui } = this;
    const { place, state } = isMembers ? memberReward(record) : ownReward(record);
    const bands = isMembers
      ? record.getGuildRewardList().map(({ rank, reward }) => [rank, reward])
      : record
          .getRankRewardList()
          .map(({ rank, reward, reward1, designation }) => [
            rank,
            [designation, reward, reward1].filter(Boolean).join(),
          ]);
    ui.lbRank.text = place > 0 ? `${Language.p194}${place}${Language.p195}` : Language.p185;
    rankRewards(ui.list, {
      bands: bands.map(([places = '', rewards = '']) => ({ places, rewards: ItemUtils.design2itemList(rewards) })),
      own: place,
      state,
      take: () => this.claim(),
    });
  }

  private async claim(): Promise<void> {
    const [{ activityId, rankType }] = this.args;
    await DyRankActivityProxy.re.sendRankActivityReward(activityId, this.isMembers);
    if (rankType) await RankProxy.re.sendRankInfo(rankType);
  }
}
