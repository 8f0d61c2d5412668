import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { wealthPointsLabel } from '#features/contests/spokesman/wealthPointsLabel';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { RankRewards } from '#kit/cell/BandRow';
import { ownRankLabel, showRankRewards } from '#kit/view/bindRankPage';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DyRankActivityRewardViewUI } from '#ui/rankContest/DyRankActivityRewardView';
import { RankActivityTitleRefMgr } from '../ContestRefs';
import { joinContestRewards, type RankSpan } from '../ContestRules';
import { hasContestEnded, memberReward, ownRankReward } from '../claims';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import type { DyRankActivityVO } from '../DyRankActivityVO';

const MEDALS = 3;

/** Rewards of a contest by rank. Guild contests have a second tab for ranks within the guild. */
export class DyRankActivityRewardView extends view(DyRankActivityRewardViewUI)<readonly [record: DyRankActivityVO]> {
  private isMembers = false;

  protected override listens(): EventHandlers {
    const { RankInfo, DynamicGuildMemberRank, DynamicRankActivityReward } = CmdCode;
    return {
      ...onAny([RankInfo, DynamicGuildMemberRank, DynamicRankActivityReward], this.updateUI),
      // The contest has ended: reload the ranks, because rewards can be claimed now.
      [DynamicActivityNames.ACTIVITY_REWARDING]: this.askPlaces,
    };
  }

  protected override onInitUI(): void {
    const [record] = this.args;
    const { activityId, activityRef, isGuild, isShow, ways } = record;
    const { btnTips, tabReward } = this.ui;
    if (!bindActivity(this, activityId)) return;
    this.setTitle(activityRef.name);
    if (isShow()) btnTips.clickHandler = () => pushView(btnTips, 'GetWayDescDialog', ways);
    bindTabs(tabReward, isGuild ? [false, true] : [false], {
      label: (isMembers) => (isMembers ? Language.p193 : Language.p192),
      // Players without a guild can open the members' tab only after the contest, to claim a former guild's reward.
      closed: (isMembers) => (isMembers && !GuildProxy.re.isMember && !hasContestEnded(record) ? Language.p176 : ''),
      select: (isMembers) => {
        this.isMembers = isMembers;
        this.updateUI();
      },
    });
    this.askPlaces();
  }

  private askPlaces(): void {
    const [{ activityId, isGuild, rankType }] = this.args;
    if (!rankType) return;
    void RankProxy.re.sendRankInfo(rankType);
    if (isGuild) void DyRankActivityProxy.re.sendGuildMemberRank(activityId, rankType);
  }

  protected override updateUI(): void {
    const [record] = this.args;
    const { isMembers, ui } = this;
    const rewards = [ownRankReward(record), memberReward(record)] as const;
    const { place, state } = rewards[isMembers ? 1 : 0];
    for (const [index, tab] of ui.tabReward.items.entries()) RPMgr.setIcon(rewards[index]?.state === 'ready', tab);
    ui.lbRank.text = ownRankLabel(place, Language.p185);
    showRankRewards(ui.list, {
      bands: isMembers ? this.memberBands : this.bands,
      own: place,
      state,
      take: () => this.claim(),
    });
  }

  private get bands(): Omit<RankRewards, 'claim'>[] {
    const [{ activityRef, getRankRewardList, rankType = 0 }] = this.args;
    const title = RankActivityTitleRefMgr.it.getRankActivityTitleRefById(activityRef.rankActivitytitleRefId);
    const leaders = RankProxy.re.rankList(rankType).map((row) => row.getNickname());
    return getRankRewardList().map((row, index) => ({
      places: row.rank,
      note: [
        [index === 0 && title?.name, holder(row, leaders)].filter(Boolean).join(' '),
        wealthPointsLabel(activityRef.type, row.rank1, row.rank2),
      ]
        .filter(Boolean)
        .join('\n'),
      rewards: ItemUtils.design2itemList(joinContestRewards(row)),
    }));
  }

  private get memberBands(): Omit<RankRewards, 'claim'>[] {
    const [{ activityId, getGuildRewardList }] = this.args;
    const leaders = (DyRankActivityProxy.re.getInfo(activityId)?.rankInfos ?? []).map(({ playerName }) => playerName);
    return getGuildRewardList().map((row) => ({
      places: row.rank,
      note: holder(row, leaders),
      rewards: ItemUtils.design2itemList(row.reward),
    }));
  }

  private async claim(): Promise<void> {
    await DyRankActivityProxy.re.sendRankActivityReward(this.args[0].activityId, this.isMembers);
    this.askPlaces();
  }
}

/** Name of the player or guild on this rank. Empty for ranges of several ranks, and below the top three. */
const holder = ({ rank1, rank2 }: RankSpan, leaders: readonly string[]): string =>
  (rank1 === rank2 && rank1 <= MEDALS && leaders[rank1 - 1]) || '';
