import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { handleBroadcast, request } from '#framework/net/request';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  type CmdDynamicGuildMemberRankRspMsg,
  type CmdDynamicRankActivityInfo,
  CmdEnumActivityType,
  type CmdRankActivityBuyInfo,
  type CmdRankType,
} from '#protocol/net';
import { getRPPathListItem } from './badges';
import { DyRankActivityVO } from './DyRankActivityVO';
import { RankStageRewardProxy } from './RankStageRewardProxy';

const { RankActivity } = CmdEnumActivityType;

interface Bought {
  readonly activityId: string;
  readonly infos: CmdRankActivityBuyInfo | null;
}

/** Ranking contests of the player's own server: players or guilds compete for some days. */
export class DyRankActivityProxy extends BaseProxy {
  static override readonly NAME: string = 'DyRankActivityProxy';
  declare static readonly re: DyRankActivityProxy;

  private readonly records: ActivityRecords<DyRankActivityVO> = new ActivityRecords({
    type: RankActivity,
    make: (activity) => new DyRankActivityVO(activity, this.records.get(activity.activityId)),
    ask: (activityId) => this.loadContest(activityId),
    badges: getRPPathListItem,
  });
  private readonly rewards = new Map<string, CmdDynamicRankActivityInfo>();
  private readonly memberRanks = new Map<string, CmdDynamicGuildMemberRankRspMsg>();
  private lastOpenActivityId = '';

  override onRegister(): void {
    handleBroadcast(CmdCode.DynamicRankActivityBuyBc, this, this.keepGift);
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_REWARDING]: (types) => {
        if (types.includes(RankActivity)) void this.sendDynamicRankActivityInfo();
      },
      [CmdCode.DynamicRankActivityBc]: ({ activityId }) => this.loadRanks(activityId),
      // Reload the ranks of guild contests: they depend on the player's guild.
      [NotifyName.GuildChange]: () => {
        for (const { activityId, isGuild } of this.records.all) if (isGuild) void this.loadRanks(activityId);
      },
    });
  }

  override clear(): void {
    this.records.clear();
    this.rewards.clear();
    this.memberRanks.clear();
    this.lastOpenActivityId = '';
  }

  private async loadContest(activityId: string): Promise<void> {
    await this.sendRankActivityBuyInfo(activityId);
    if (!this.getDyRankActivityVO(activityId)?.getRankStageRef().length) return;
    await this.loadRanks(activityId);
    await RankStageRewardProxy.re.sendRankStageInfo(activityId);
  }

  /** Loads the player's rank and, in guild contests, the ranks within the guild. */
  private async loadRanks(activityId: string): Promise<void> {
    const { isGuild, rankType } = this.getDyRankActivityVO(activityId) ?? {};
    if (!rankType) return;
    if (isGuild) await this.sendGuildMemberRank(activityId, rankType);
    await RankProxy.re.sendRankInfo(rankType);
  }

  get all(): readonly DyRankActivityVO[] {
    return this.records.all;
  }

  getDyRankActivityVO = (activityId: string): DyRankActivityVO | undefined =>
    activityId ? this.records.get(activityId) : undefined;
  getDyRankActivityVOByType = (type: number): DyRankActivityVO | undefined =>
    this.records.all.find((record) => record.type === type);

  hasDyRankActivity = (): boolean => this.records.all.some((record) => record.isShow());

  /** Ongoing contests first, ended ones last; otherwise in the order that the operators set. */
  getActivitySorted(): DyRankActivityVO[] {
    const hasEnded = ({ info }: DyRankActivityVO): number => (info.endTime > TimerUtils.serverTime ? 0 : 1);
    const isIdle = ({ activityId }: DyRankActivityVO): number =>
      DynamicActivityProxy.re.activityIsOpenAndGoing(activityId) ? 0 : 1;
    return this.records.all
      .filter((record) => record.isShow())
      .sort(
        (a, b) =>
          hasEnded(a) - hasEnded(b) ||
          isIdle(a) - isIdle(b) ||
          a.activityRef.sort - b.activityRef.sort ||
          a.type - b.type,
      );
  }

  /** Returns the ranking of the members of the player's guild, in a guild contest. Undefined until loaded. */
  getInfo = (activityId: string): CmdDynamicGuildMemberRankRspMsg | undefined => this.memberRanks.get(activityId);
  getActivityRankRewardInfo = (activityId: string): CmdDynamicRankActivityInfo | undefined =>
    this.rewards.get(activityId);

  updateLastOpenActivityId = (activityId: string): void => void (this.lastOpenActivityId = activityId);
  getLastOpenActivityId = (): string => this.lastOpenActivityId;

  sendRankActivityBuyInfo = (activityId: string) =>
    request(CmdCode.DynamicRankActivityBuyInfo, { activityId }, ({ infos }) =>
      this.getDyRankActivityVO(activityId)?.addGifts(infos),
    );

  sendRankActivityBuy = (activityId: string, refId: number, buyCount: number) =>
    request(CmdCode.DynamicRankActivityBuy, { activityId, refId, buyCount }, this.keepGift);

  private readonly keepGift = ({ activityId, infos }: Bought): void => {
    if (infos) this.getDyRankActivityVO(activityId)?.updateGift(infos);
  };

  sendGuildMemberRank = (activityId: string, type: CmdRankType) =>
    request(CmdCode.DynamicGuildMemberRank, { activityId, type }, (answer) => this.memberRanks.set(activityId, answer));

  sendDynamicRankActivityInfo = () =>
    request(CmdCode.DynamicRankActivityInfo, null, ({ list }) => {
      this.rewards.clear();
      for (const info of list) this.rewards.set(info.activityId, info);
    });

  /** Claims the reward for the rank in the contest or, with `guildReward`, for the player's rank in the guild. */
  sendRankActivityReward = (activityId: string, guildReward = false) =>
    request(CmdCode.DynamicRankActivityReward, { activityId, guildReward }, () => {
      const info = this.rewards.get(activityId);
      if (!info) return;
      if (guildReward) info.guildMemberReward = false;
      else info.alreadyReceived = true;
      if (info.alreadyReceived && !info.guildMemberReward) info.canReceivedReward = false;
    });
}
