import { RPMgr } from '#data/redpoint/RPMgr';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { guildRowFields, ownContestEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { EFnId } from '#framework/enums/EFnId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import type { RankEntry } from '#kit/cell/RankRow';
import { UIHelper } from '#kit/UIHelper';
import { bindRankPage, type RankingRow } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DyRankActivityDetailDialogUI } from '#ui/rankContest/DyRankActivityDetailDialog';
import { getRPPathGift, getRPPathRankStage } from '../badges';
import { ownContestExtra, stageScore } from '../claims';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import type { DyRankActivityVO } from '../DyRankActivityVO';

/** Ranking of one contest with its leader, and buttons for its rewards and gifts. */
export class DyRankActivityDetailDialog extends activityPage(
  DyRankActivityDetailDialogUI,
  CmdEnumActivityType.RankActivity,
  EFnId.dyRankActivity,
)<readonly [record: DyRankActivityVO]> {
  protected override getActivityId(): string {
    return this.record.activityId;
  }

  private get record(): DyRankActivityVO {
    return this.args[0];
  }

  protected override listens(): EventHandlers {
    return onAny([CmdCode.RankInfo], ({ type }) => {
      if (type === this.record.rankType) this.showScores();
    });
  }

  protected override onInitUI(): void {
    const { ui, record } = this;
    const { activityId, activityRef, rankType } = record;
    if (!bindActivity(this, activityId)) return;
    DyRankActivityProxy.re.updateLastOpenActivityId(activityId);
    ui.titleName.text = activityRef.name;
    ui.btnTips.clickHandler = () => UIHelper.showSysDescView(activityRef.systemDesc);
    ui.btnWays.visible = ui.imgGift.visible = record.isShow();
    ui.imgMyRank.visible = record.isGuild;
    ui.imgReward.visible = record.getRankStageRef().length > 0;
    this.bindWays();
    bindRankPage(ui, [{ label: activityRef.name, load: () => this.load() }]);
    if (rankType) pollRanking(ui, () => void RankProxy.re.sendRankInfo(rankType));
  }

  private bindWays(): void {
    const { ui, record } = this;
    const { rankType } = record;
    const { boxLeader, btnWays, imgGift, imgMyRank, imgRankReward, imgReward } = ui;
    boxLeader.mouseEnabled = true;
    boxLeader.on('click', this, () => {
      const { playerId, serverId } = ui.list.selectedItem ?? {};
      if (playerId && !record.isGuild) FriendUtil.showPlayerDetail(playerId, serverId);
    });
    RPMgr.setNode(imgRankReward, getRPPathGift(record.activityId));
    RPMgr.setNode(imgReward, getRPPathRankStage(record.activityId));
    imgGift.on('click', this, () => pushView(imgGift, 'DyRankActivityShopView', record));
    imgRankReward.on('click', this, () => pushView(imgRankReward, 'DyRankActivityRewardView', [record]));
    btnWays.on('click', this, () => pushView(btnWays, 'GetWayDescDialog', record.ways));
    imgReward.on('click', this, () =>
      pushView(imgReward, 'KFChallengeRankStageRewardView', {
        activityId: record.activityId,
        stages: record.getRankStageRef(),
        score: () => stageScore(record),
        ways: record.ways,
      }),
    );
    imgMyRank.on('click', this, () => {
      if (GuildProxy.re.isMember && rankType) pushView(imgMyRank, 'ChallengeRankEasyDialog', [rankType, record]);
      else gameHooks.showTips(Language.p176);
    });
  }

  private async load() {
    const { rankType } = this.record;
    if (rankType) await RankProxy.re.sendRankInfo(rankType);
    return { rows: this.rows, own: this.own };
  }

  private get rows(): RankingRow[] {
    return RankProxy.re.rankList(this.record.rankType ?? 0).map((row) => ({
      ...rankEntryOf(row),
      clothes: () => clothesOf(row),
    }));
  }

  private get own(): RankEntry {
    const { rankType = 0, isGuild } = this.record;
    const own = ownContestEntry(RankProxy.re.myRankVO(rankType), rankType);
    const { dyExtInfo, guildName, presidentName = '', badgeRefId = 0 } = ownContestExtra(this.record);
    if (guildName) return { ...own, name: guildName, ...guildRowFields(badgeRefId, presidentName) };
    if (isGuild) return { ...own, title: Language.p176 };
    return dyExtInfo === undefined ? own : { ...own, title: `${Language.p173}:${MathUtil.brief(dyExtInfo)}` };
  }

  /** Updates the ranking and keeps the selected player selected, even if the rank has changed. */
  private showScores(): void {
    const { list, own } = this.ui;
    const { playerId: chosen } = list.selectedItem ?? {};
    list.array = this.rows;
    if (chosen !== undefined) list.selectedIndex = this.rows.findIndex(({ playerId }) => playerId === chosen);
    own.show(this.own);
  }
}
