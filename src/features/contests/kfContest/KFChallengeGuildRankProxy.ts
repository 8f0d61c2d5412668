import { GlobalData } from '#data/player/GlobalData';
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { rankStageRef } from '#features/contests/rankContest/tables';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdKfGuildRankRewardInfo,
  type CmdMyRankDataInfo,
  type CmdRankDataInfo,
} from '#protocol/net';
import { type BoardKind, type ContestViews, emptyContest, type KfContest } from './contest';
import { KfContestProxy } from './KfContestProxy';
import {
  kfGuildRankActivityConfigRef,
  kfGuildRankActivityGiftRef,
  kfGuildRankActivityMemberRewardRef,
  kfGuildRankActivityRef,
  kfGuildRankActivityRewardRef,
} from './tables';

const GUILD = 1;
const MEMBER = 2;

/** Contests between the guilds of several servers. A second ranking lists the members of the player's own guild. */
export class KFChallengeGuildRankProxy extends KfContestProxy {
  static override readonly NAME: string = 'KFChallengeGuildRankProxy';
  declare static readonly re: KFChallengeGuildRankProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.kfGuildRankActivity,
    tables: {
      configs: kfGuildRankActivityConfigRef,
      faces: kfGuildRankActivityRef,
      gifts: kfGuildRankActivityGiftRef,
      rewards: kfGuildRankActivityRewardRef,
      otherRewards: kfGuildRankActivityMemberRewardRef,
      stages: rankStageRef,
    },
    /** Initial state of a contest. `guildId` is the player's guild at the last response, to detect a change. */
    known: () => ({ ...emptyContest('guilds', 'people'), guildId: 0 }),
    // Players without a guild get no badges, so there is nothing to fetch.
    ask: (activityId) => GlobalData.player.guildId > 0 && this.askAbout(activityId),
    badges: (activityId) => this.getRPPathListItem(activityId),
  });

  readonly views: ContestViews = {
    detail: 'KFChallengeRankGuildDetailView',
    rank: 'KFChallengeRankRankGuildView',
    gift: 'KFChallengeRankGiftGuildView',
    shop: 'KFChallengeRankGuildShopView',
  };
  readonly names = {
    [GUILD]: { board: () => Language.x35, reward: () => Language.x37 },
    [MEMBER]: { board: () => Language.x36, reward: () => Language.x38 },
  };
  protected readonly steps = { [GUILD]: 'Guild', [MEMBER]: 'Person' };

  override onRegister(): void {
    super.onRegister();
    AppFacade.it.listen(this, {
      // Contests between single players use the same broadcast, so ignore activities that aren't guild contests.
      [CmdCode.KfRankActivityGiftChargeBc]: ({ activityId }) => {
        if (this.records.get(activityId)) void retryRequest(() => this.sendRankActivityGiftList(activityId));
      },
      // Refresh the contests, because a player without a guild has no rank.
      [CmdCode.GuildExit]: () => {
        for (const activityId of this.records.ids) void this.askAbout(activityId);
      },
      // Fetch the contests of the guild that the player has just joined.
      [CmdCode.GuildInfo]: () => {
        if (this.records.all.some(({ guildId }) => guildId !== GlobalData.player.guildId)) this.askAll();
      },
    });
  }

  async sendRankListInfo(activityId: string): Promise<void> {
    await this.records.fetch(
      CmdCode.KfGuildRankActivityRankList,
      { activityId },
      (contest, { myRankInfo, rankInfos, serverIds }) => {
        const rows = rowsOf(rankInfos);
        contest.serverIds = serverIds;
        contest.top = rows[0] ?? null;
        contest.boards = { ...contest.boards, [GUILD]: { of: 'guilds', rows, ...standingOf(myRankInfo) } };
      },
    );
    await this.records.fetch(
      CmdCode.KfGuildRankActivityGuildMemberRank,
      { activityId },
      (contest, { historyMax, myRankInfo, rankInfos }) => {
        const best = longToNumber(historyMax);
        const own = { ...standingOf(myRankInfo), ...(best > 0 && { best }) };
        contest.guildId = GlobalData.player.guildId;
        contest.score = own.score;
        contest.boards = { ...contest.boards, [MEMBER]: { of: 'people', rows: rowsOf(rankInfos), ...own } };
      },
    );
  }

  sendRankActivityInfo = (activityId: string) =>
    this.records.fetch(CmdCode.KfGuildRankActivityInfo, { activityId }, keepPaid);

  sendRankActivityRankReward = (activityId: string, kind: BoardKind) =>
    this.records.send(CmdCode.KfGuildRankActivityRankReward, { activityId, isSelfGuild: kind === MEMBER }, keepPaid);

  sendRankActivityGiftList = (activityId: string) =>
    this.records.fetch(CmdCode.KfGuildRankActivityGiftList, { activityId }, ({ bought }, { gifts }) =>
      bought.fill(gifts),
    );

  /** Buys a single gift. Unlike in contests between players, the player can't buy several at once. */
  sendRankActivityGiftBuy = (activityId: string, giftId: number) =>
    this.records.send(CmdCode.KfGuildRankActivityGiftBuy, { activityId, giftId }, ({ bought }, { gift }) =>
      bought.patch(gift),
    );
}

function keepPaid(contest: KfContest, { rewardInfo }: { readonly rewardInfo: CmdKfGuildRankRewardInfo | null }): void {
  if (rewardInfo) contest.paid = { [GUILD]: rewardInfo.rankReward, [MEMBER]: rewardInfo.memberRankReward };
}

const rowsOf = (infos: readonly CmdRankDataInfo[]): CommonRankVO[] =>
  infos.map((info, index) => new CommonRankVO(info, 0, index + 1));

const standingOf = (own: CmdMyRankDataInfo | null) => ({
  place: Math.max(0, own?.myRank ?? 0),
  score: longToNumber(own?.myScore),
});
