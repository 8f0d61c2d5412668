import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import {
  type CmdGuildFeastPlayerVO,
  CmdGuildFeastStatus,
  type CmdGuildFeastTask,
  type CmdGuildFeastTaskTipsInfo,
  type CmdGuildFeastVO,
  type CmdGuildFeastVoteInfo,
} from '#protocol/net';
import { GuildFeastRefMgr } from './GuildFeastRefMgr';

/** Feast of the player's guild in the current week. */
export class GuildFeastVO {
  host: CmdGuildFeastPlayerVO | null = null;
  /** Whether the opening time is final: chosen by the host, or set to the default time. */
  setOpen = false;
  openTime = 0;
  status = CmdGuildFeastStatus.Guild_Feast_Apply;
  /** Whether any member has unlocked a manor in which the feast can be held. */
  anyMemberHomeAreaUnlock = false;

  private readonly tasks = new KeyedList<CmdGuildFeastTask>(({ refId }) => refId);
  private readonly guests = new KeyedList<CmdGuildFeastPlayerVO>(({ playerId }) => playerId);
  private readonly votes = new KeyedList<CmdGuildFeastVoteInfo>(({ playerId }) => playerId);
  private readonly tips = new KeyedList<CmdGuildFeastTaskTipsInfo>(({ refId }) => refId);

  /** Replaces all data with the feast from the server's response. */
  setData(feast: CmdGuildFeastVO): void {
    this.host = feast.thisCmdGuildFeastPlayerVO;
    this.setOpen = feast.setOpen;
    this.openTime = longToNumber(feast.openTime);
    this.status = feast.status;
    this.anyMemberHomeAreaUnlock = feast.anyMemberHomeAreaUnlock;
    this.tasks.fill(feast.tasks);
    this.guests.fill(feast.attendPlayers);
    this.votes.fill(feast.voteInfos);
    this.tips.fill(feast.tipsInfos);
  }

  getVoteInfo = (playerId: number): CmdGuildFeastVoteInfo | undefined => this.votes.get(playerId);
  getVoteInfos = (): CmdGuildFeastVoteInfo[] => this.votes.all;
  isVoteInfos = (): boolean => this.votes.size > 0;
  getAttendPlayers = (): CmdGuildFeastPlayerVO[] => this.guests.all;
  getTask = (refId: number): CmdGuildFeastTask | undefined => this.tasks.get(refId);

  surplusTipsTimes = (refId: number): number =>
    GuildFeastRefMgr.it.getConfigRef().taskTipsCount - (this.tips.get(refId)?.tipsCount ?? 0);

  /** Adds a guest who has entered the feast, or removes a guest who has left. */
  updatEattendPlayer(entered: boolean, player: CmdGuildFeastPlayerVO): void {
    if (entered) this.guests.patch([player]);
    else this.guests.drop([player.playerId]);
  }

  setTask = (task: CmdGuildFeastTask): void => this.tasks.patch([task]);
  setAttendPlayer = (players: readonly CmdGuildFeastPlayerVO[]): void => this.guests.fill(players);
  setVoteInfo = (vote: CmdGuildFeastVoteInfo): void => this.votes.patch([vote]);
  setTipsInfo = (tips: CmdGuildFeastTaskTipsInfo): void => this.tips.patch([tips]);
}
