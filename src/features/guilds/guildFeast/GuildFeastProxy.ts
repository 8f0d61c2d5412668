import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import {
  type CmdGuildFeastInfoRspMsg,
  CmdGuildFeastPlayerBaseRewardInfo,
  type CmdGuildFeastPlayerInfo,
  type CmdGuildFeastVoteInfo,
  TaskState,
} from '#protocol/net';
import { GuildFeastVO } from './GuildFeastVO';

interface Feast {
  readonly vo: GuildFeastVO;
  /** The player's votes, donations and eaten dishes; null before the first response. */
  mine: CmdGuildFeastPlayerInfo | null;
  stay: CmdGuildFeastPlayerBaseRewardInfo;
}

/** Weekly feast of the player's guild, with the player's own votes, donations and rewards. */
export class GuildFeastProxy extends StateProxy<Feast> {
  static override readonly NAME: string = 'GuildFeastProxy';
  declare static readonly re: GuildFeastProxy;

  protected fresh(): Feast {
    return { vo: new GuildFeastVO(), mine: null, stay: new CmdGuildFeastPlayerBaseRewardInfo() };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GuildFeastTaskBc, this, ({ tasks }) => tasks.forEach(this.state.vo.setTask));
    handleBroadcast(CmdCode.GuildFeastSetTimeBc, this, (news) => this.setTime(news));
    handleBroadcast(CmdCode.GuildFeastHostChangeBc, this, ({ host }) => {
      this.state.vo.host = host;
    });
    handleBroadcast(
      CmdCode.GuildFeastEnterOrLeaveBc,
      this,
      ({ enter, player }) => player && this.state.vo.updatEattendPlayer(enter, player),
    );
    handleBroadcast(CmdCode.GuildFeastFireworkBc, this);
    // Request the feast again whenever `GuildInfo` arrives: at login, after joining a guild, and at midnight, when a
    // new stage may begin.
    AppFacade.it.listen(this, {
      [CmdCode.GuildInfo]: this.ask,
      [NotifyName.CmdGuildMemberTypeBC]: this.ask,
      [CmdCode.GuildExit]: this.handleGuildExit,
    });
  }

  /** Requests the data of the guild's feast, if the player has a guild. */
  ask(): void {
    if (GlobalData.player.guildId > 0) void this.sendGuildFeastInfo();
  }

  private handleGuildExit(): void {
    this.clear();
    AppFacade.it.eventAll(NotifyName.GuildFeastBanquet);
  }

  getGuildFeastVO = (): GuildFeastVO => this.state.vo;
  getPlayerInfo = (): CmdGuildFeastPlayerInfo | null => this.state.mine;
  getBaseRewardInfo = (): CmdGuildFeastPlayerBaseRewardInfo => this.state.stay;

  /** Whether guests of the guild feast can eat this dish: members have donated enough for it. */
  isUnlockEnjoy = (refId: number): boolean => this.state.vo.getTask(refId)?.state === TaskState.Achieved;
  isEnjoy = (refId: number): boolean => this.state.mine?.enjoyRefIds.includes(refId) ?? false;
  isHost = (): boolean => this.state.vo.host?.playerId === GlobalData.player.playerId;

  async sendGuildFeastInfo(): Promise<void> {
    await request(CmdCode.GuildFeastInfo, null, (answer) => this.keep(answer));
    AppFacade.it.eventAll(NotifyName.GuildFeastBanquet);
  }

  /** Stores the data of the guild feast from the server's response. */
  keep({ feast, playerInfo, baseRewardInfo }: CmdGuildFeastInfoRspMsg): void {
    if (feast) this.state.vo.setData(feast);
    this.state.mine = playerInfo;
    this.keepStay(baseRewardInfo);
  }

  sendGuildFeastApply = () => request(CmdCode.GuildFeastApply, null, ({ voteInfo }) => this.keepVote(voteInfo));

  sendGuildFeatsVotey = (playerId: number) =>
    request(CmdCode.GuildFeatsVote, { playerId }, ({ voteInfo, playerInfo }) => {
      this.keepVote(voteInfo);
      this.state.mine = playerInfo;
    });

  sendGuildFeastDonateReq = (itemRefId: number, count: number) =>
    request(CmdCode.GuildFeastDonate, { itemRefId, count }, ({ task, playerInfo }) => {
      if (task) this.state.vo.setTask(task);
      this.state.mine = playerInfo;
    });

  sendGuildFeastDonateCountReq = (refId: number) =>
    request(CmdCode.GuildFeastDonateCount, { refId }, ({ playerInfo }) => {
      this.state.mine = playerInfo;
    });

  /** Sends a reminder to the guild chat, so that members donate items for this dish. */
  sendGuildFeastTaskTips = (taskRefId: number) =>
    request(
      CmdCode.GuildFeastTaskTips,
      { taskRefId },
      ({ tipsInfo }) => tipsInfo && this.state.vo.setTipsInfo(tipsInfo),
    );

  sendGuildFeastRank = () => request(CmdCode.GuildFeastRank);

  /** Sets the opening time. Only the host may do so. */
  sendGuildFeastSetOpenTime = (openTime: number) =>
    request(CmdCode.GuildFeastSetOpenTime, { openTime }, (answer) => this.setTime(answer));

  sendGuildFeastEnter = () =>
    request(CmdCode.GuildFeastEnter, null, ({ attendPlayers, baseRewardInfo }) => {
      this.state.vo.setAttendPlayer(attendPlayers);
      this.keepStay(baseRewardInfo);
    });

  sendGuildFeastLeave = () => request(CmdCode.GuildFeastLeave);

  sendGuildFeastEnjoyCuisine = (refId: number) =>
    request(CmdCode.GuildFeastEnjoyCuisine, { refId }, () => {
      if (!this.isEnjoy(refId)) this.state.mine?.enjoyRefIds.push(refId);
    });

  sendGuildFeastBaseReward = () =>
    request(CmdCode.GuildFeastBaseReward, null, ({ baseRewardInfo }) => this.keepStay(baseRewardInfo));

  sendGuildFeastFirework = (count: number) => request(CmdCode.GuildFeastFirework, { count });

  private keepVote(vote: CmdGuildFeastVoteInfo | null): void {
    if (vote) this.state.vo.setVoteInfo(vote);
  }

  private keepStay(stay: CmdGuildFeastPlayerBaseRewardInfo | null): void {
    if (stay) this.state.stay = stay;
  }

  private setTime({ setOpen, openTime }: { readonly setOpen: boolean; readonly openTime: number | bigint }): void {
    Object.assign(this.state.vo, { setOpen, openTime: longToNumber(openTime) });
  }
}
