import { GlobalData } from '#data/player/GlobalData';
import { serverName } from '#features/contests/rank/serverName';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Second } from '#framework/constants';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { AccountManager } from '#platform/login/AccountManager';
import {
  type CmdInvestBattleLogVO,
  type CmdInvestInfoRspMsg,
  type CmdInvestOutputVO,
  type CmdInvestPlayerVO,
  type CmdInvestPointVO,
  type CmdInvestShopInfo,
  type CmdInvestTalentVO,
  type CmdInvestTeamTalentVO,
  type CmdInvestTeamVO,
  InvestState,
} from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { InvestRefMgr } from './InvestRefMgr';
import { InvestTalentVO } from './InvestTalentVO';
import { InvestUtils } from './InvestUtils';

/** Server age in days that is assumed if the server list contains none of the competing servers. */
const UNKNOWN_AGE_DAYS = 99_999;

type Member = Pick<CmdInvestTeamTalentVO, 'talentId'>;

const inOrder = <T>(map: ReadonlyMap<number, T>): T[] => [...map].sort(([a], [b]) => a - b).map(([, one]) => one);

/** The player's state in this week's guild war: partners, teams, attackers, purchases and earnings. */
export class InvestInfoVO extends BaseVO {
  state = InvestState.ready;
  serverIds: readonly number[] = [];
  atkBuyCount = 0;
  /**
   * Whether the player has claimed last week's rewards: `rankReward` for the player's own rank, `guildRankReward` for
   * the guild's rank.
   */
  rankReward = false;
  guildRankReward = false;

  private readonly talents = new Map<number, InvestTalentVO>();
  private readonly teams = new Map<number, CmdInvestTeamVO>();
  private readonly hostility = new Map<number, CmdInvestPlayerVO>();
  private readonly bought = new Map<number, number>();
  private readonly outputs = new Map<number, CmdInvestOutputVO>();
  private openDays = UNKNOWN_AGE_DAYS;

  /**
   * Replaces the state with the server's response. Partners must be set before teams and map points, whose setters
   * update the partners.
   */
  setData(record: CmdInvestInfoRspMsg): void {
    const { state, serverIds, atkBuyCount, rankReward, guildRankReward } = record;
    Object.assign(this, { state, serverIds, atkBuyCount, rankReward, guildRankReward });
    this.openDays = Math.min(UNKNOWN_AGE_DAYS, ...serverIds.flatMap(daysOpen));
    for (const known of [this.teams, this.hostility, this.bought, this.outputs]) known.clear();
    this.talentInfos = record.talentInfos;
    this.teamInfos = record.teamInfos;
    this.outputInfos = record.outputInfos;
    this.pointInfo = record.pointInfo;
    this.hostilityList = record.hostilityList;
    this.shopInfo = record.shopInfo;
  }

  // Servers that compete in this week's guild war. If there are none, no war takes place this week.

  isActOpen = (): boolean => this.serverIds.length > 0;
  getServerNames = (): string[] => this.serverIds.map(serverName);
  getMinOpenServerDays = (): number => Math.max(1, this.openDays);

  // The player's partners ("talents") and their state in the guild war

  set talentInfos(records: readonly CmdInvestTalentVO[]) {
    for (const record of records) {
      const talent = this.talents.get(record.talentId) ?? new InvestTalentVO();
      this.talents.set(record.talentId, talent);
      talent.setData(record);
    }
  }

  getTalentVO = (talentId: number): InvestTalentVO | undefined => this.talents.get(talentId);
  getOperateByIds = (ids: readonly number[]): number =>
    ids.reduce((sum, id) => sum + (this.getTalentVO(id)?.operate ?? 0), 0);
  getTeamTotaLevel = (ids: readonly number[]): number =>
    ids.reduce((sum, id) => sum + (this.getTalentVO(id)?.level ?? 0), 0);
  /** Gives a partner one attack back. Does nothing if the recovery period isn't over yet. */
  atkCountRecovery = (talentId: number): void => {
    const talent = this.getTalentVO(talentId);
    if (talent && talent.recoveryTime < TimerUtils.serverTime + Second) talent.addAtkCount();
  };

  /**
   * Partners to choose from when the player edits a team. Those without a team come first, then those in a team, then
   * those on a map point; each group is sorted by strength.
   */
  getShowTalentList(): InvestTalentVO[] {
    const rank = ({ pointId, teamId }: InvestTalentVO): number => (pointId ? 2 : teamId ? 1 : 0);
    return inOrder(this.talents)
      .filter(({ talentId }) => TalentProxy.re.getTalentInfoVO(talentId))
      .sort((a, b) => rank(a) - rank(b) || b.operate - a.operate);
  }

  resetTalentPointId(pointId: number): void {
    for (const talent of this.talents.values()) if (talent.pointId === pointId) talent.pointId = 0;
  }

  removeTalentTeamId(members: readonly Member[]): void {
    for (const { talentId } of members) {
      const talent = this.getTalentVO(talentId);
      if (talent) talent.teamId = 0;
    }
  }

  // The player's teams of partners

  set teamInfos(records: readonly CmdInvestTeamVO[]) {
    for (const team of records) {
      const id = longToNumber(team.id);
      this.teams.set(id, team);
      for (const { talentId } of team.talents) {
        const talent = this.getTalentVO(talentId);
        if (talent) talent.teamId = id;
      }
    }
  }

  getTeamInfos = (): CmdInvestTeamVO[] => inOrder(this.teams);
  getTeamInfo = (teamId: number): CmdInvestTeamVO | undefined => this.teams.get(teamId);
  /** Number of teams that have members. */
  getTeamCount = (): number => this.getTeamInfos().filter(({ talents }) => talents.length > 0).length;
  isTeamMax = (): boolean => this.teams.size >= InvestRefMgr.it.getConfig().teamCount;

  /** First team id that is unused or belongs to a team without members. Null if the player can't have another team. */
  getFirstTeamId(): number | null {
    const ids = Array.from({ length: InvestRefMgr.it.getConfig().teamCount }, (_, i) => InvestUtils.getTeamId(i + 1));
    return ids.find((id) => !this.getTeamInfo(id)?.talents.length) ?? null;
  }

  /** Teams with partners, plus one empty slot if the player can form another. The slot is an empty team or null. */
  getShowTeamList(): (CmdInvestTeamVO | null)[] {
    const teams = this.getTeamInfos();
    const empty = teams.find(({ talents }) => talents.length === 0);
    const shown = teams.filter((team) => team.talents.length > 0 || team === empty);
    return empty || this.isTeamMax() ? shown : [...shown, null];
  }

  removeTeamInfo(teamId: number): void {
    this.removeTalentTeamId(this.getTeamInfo(teamId)?.talents ?? []);
    this.teams.delete(teamId);
  }

  // Map points, and the goods that the player's teams have produced there

  set pointInfo(records: readonly CmdInvestPointVO[]) {
    InvestProxy.re.setPointInfoVOs(records);
  }

  set outputInfos(records: readonly CmdInvestOutputVO[]) {
    for (const output of records) this.outputs.set(output.refId, output);
  }
  /** Goods that a map point of the player has produced so far. */
  getOutputInfo = (pointId: number): CmdInvestOutputVO | undefined => this.outputs.get(pointId);
  removeOutputInfos = (): void => this.outputs.clear();

  // Players who have attacked this player

  set hostilityList(players: readonly CmdInvestPlayerVO[]) {
    for (const player of players) this.hostility.set(player.playerId, player);
  }
  getHostilityList = (): CmdInvestPlayerVO[] => [...this.hostility.values()].reverse();
  getHostility = (playerId: number): CmdInvestPlayerVO | undefined => this.hostility.get(playerId);

  addHostility(battles: readonly CmdInvestBattleLogVO[]): void {
    const { playerId } = GlobalData.player;
    this.hostilityList = battles.flatMap(({ atkInfo }) => (atkInfo && atkInfo.playerId !== playerId ? atkInfo : []));
  }

  // Purchases on the supply ship, a shop with daily offers

  set shopInfo(records: readonly CmdInvestShopInfo[]) {
    for (const { refId, count } of records) this.setShopInfo(refId, count);
  }
  setShopInfo = (refId: number, count: number): void => void this.bought.set(refId, count);
  getShopItemCount = (refId: number): number => this.bought.get(refId) ?? 0;
}

function daysOpen(serverId: number): number[] {
  const server = AccountManager.it.getServerById(serverId);
  return server ? [TimerUtils.getStartDay(server.openTime)] : [];
}
