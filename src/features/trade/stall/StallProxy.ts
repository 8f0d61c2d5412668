import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import type { PointerEvent } from '#engine/Stage';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { CommonAlertPurLogic } from '#features/payments/vip/CommonAlertPurLogic';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdKFStallTeamInfo, type CmdStallBattleInfo, type CmdStallInfo } from '#protocol/net';
import { KFStallMgr } from './KFStallMgr';
import { StallBattleInfoVO } from './StallBattleInfoVO';
import { type StallAreaRef, StallRefMgr, type StallTeamRef, StallTeamRefMgr } from './StallRefs';
import { baseIncome, earnedSince, incomePerMinute, isUnlocked } from './StallRules';

const { STALL_STRENGTH } = eCURRENCY_INITIAL_TYPE;
const ALL_ROWS = 200;

interface Stalls {
  readonly teams: Map<number, StallBattleInfoVO>;
  /** The player's team after the latest attack on a street's stall, as returned by the server. */
  curBattleInfo: CmdStallBattleInfo | null;
}

/** Any record of a team that holds a stall, with the values from which the team's income is calculated. */
export type EarningTeam = StallBattleInfoVO | CmdStallBattleInfo | CmdStallInfo | CmdKFStallTeamInfo;

/** State and requests of the player's teams, which earn income at stalls on the streets and on the night market. */
export class StallProxy extends StateProxy<Stalls> {
  static override readonly NAME: string = 'StallProxy';
  declare static readonly re: StallProxy;

  protected fresh(): Stalls {
    return { teams: new Map(), curBattleInfo: null };
  }

  override clear(): void {
    super.clear();
    clock.real.clearAll(this);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.StallStreetUpdateBc, this);
    // Reload the player's teams: the attacker may have taken a stall from one of them.
    handleBroadcast(CmdCode.StallAttackedBc, this, () => void this.askForTeams());
    AppFacade.it.listen(this, {
      [NotifyName.FUC_OPEN_NEW]: (ids) => {
        if (ids.includes(eOpenRefId.stall)) void this.askForTeams();
      },
    });
  }

  sendCmdStallPageInfoReqMsg = (stallArenaRefId: number, stallPage: number) =>
    request(CmdCode.StallPageInfo, { stallArenaRefId, stallPage });

  sendCmdStallInfoReqMsg = (stallRefId: number) => request(CmdCode.StallInfo, { stallRefId });

  sendCmdStallBattleInfoReqMsg = (playerId: number) =>
    request(CmdCode.StallBattleInfo, { playerId }, (answer) => {
      if (answer.playerId !== GlobalData.player.playerId) return;
      for (const info of answer.info) this.keep(info);
      this.reloadAtFirstEnd(answer.info.map(({ endTime }) => longToNumber(endTime)));
    });

  askForTeams = () => this.sendCmdStallBattleInfoReqMsg(GlobalData.player.playerId);

  /** Schedules a reload of the teams for the earliest of their end times. */
  private reloadAtFirstEnd(ends: readonly number[]): void {
    clock.real.clear(this, this.askForTeams);
    const left = Math.min(...ends.map((end) => end - TimerUtils.serverTime).filter((ms) => ms > 0));
    if (Number.isFinite(left)) clock.real.once(left, this, this.askForTeams);
  }

  sendCmdStallBattleReqMsg = (stallRefId: number, partners: readonly number[]) =>
    request(CmdCode.StallBattle, { stallRefId, talentRefId: [...partners] }, ({ info }) => {
      this.state.curBattleInfo = info;
    });

  sendCmdStallRewardReqMsg = (stallRefId: number, finish: boolean) =>
    request(CmdCode.StallReward, { stallRefId, finish }, (answer) => {
      for (const { teamRefId, stallRefId: held } of [...this.state.teams.values()])
        if (held === answer.stallRefId) this.state.teams.delete(teamRefId);
    });

  sendCmdStallGuildReqMsg = (stallRefId: number) => request(CmdCode.StallSendGuild, { stallRefId });

  /** Buys more time for a team at its stall. Type 0 costs money, type 1 costs diamonds. */
  sendCmdStallDelayBuyReqMsg = (type: number, teamRefId: number) =>
    request(CmdCode.StallDelayBuy, { type, teamRefId }, ({ info }) => info && this.keep(info));

  sendStallExit = (stallArenaRefId: number, stallPage: number) =>
    request(CmdCode.StallExit, { stallArenaRefId, stallPage });

  sendStallRankInfo = (rankType: number, index = 1, pageSize = ALL_ROWS) =>
    request(CmdCode.StallRankInfo, { rankType, index, pageSize }, (answer) => {
      KFStallMgr.it.updateRank(rankType, answer);
      if (answer.myRank) RankProxy.re.updateMyRankVo(rankType, answer.myRank);
    });

  sendStallEnemy = (isGuild = false) => request(CmdCode.StallEnemy, { isGuild });
  sendCmdStallEnemyDesc = (playerId: number) => request(CmdCode.StallEnemyDesc, { playerId });
  sendCmdStallTipsReqMsg = () => request(CmdCode.StallTips);
  sendCmdStallBattleHistoryInfoReqMsg = () => request(CmdCode.StallBattleHistoryInfo);

  private keep(info: CmdStallBattleInfo): void {
    this.state.teams.set(info.teamRefId, StallBattleInfoVO.of(info));
  }

  get StallBattleInfoVO(): ReadonlyMap<number, StallBattleInfoVO> {
    return this.state.teams;
  }
  get curBattleInfo(): CmdStallBattleInfo | null {
    return this.state.curBattleInfo;
  }

  /** Teams in the order of their design table. */
  get teams(): StallBattleInfoVO[] {
    return StallTeamRefMgr.it.getKeys().flatMap((id) => this.state.teams.get(id) ?? []);
  }
  get holding(): StallBattleInfoVO[] {
    return this.teams.filter(({ stallRefId }) => stallRefId > 0);
  }
  /** Whether the player has an unlocked team that doesn't hold a stall. False until the teams are loaded. */
  get hasIdleTeam(): boolean {
    return this.teams.some(({ stallRefId, teamRefId }) => {
      const row = StallTeamRefMgr.it.getStallTeamRefById(teamRefId);
      return stallRefId <= 0 && row !== null && this.canTeam(row);
    });
  }
  teamOn = (stallId: number): StallBattleInfoVO | undefined =>
    this.holding.find(({ stallRefId }) => stallRefId === stallId);

  /** Ids of the partners whose teams hold a stall. */
  getDispatchTalentRefId = (): number[] => this.teams.flatMap(({ talentRefId }) => talentRefId);

  hasStallByStreet = (area: number, page: number): boolean =>
    StallRefMgr.it.getStreet(area, page).some(({ stallRefId }) => this.teamOn(stallRefId));

  getStreetName = (area: number, page: number): string => StallRefMgr.it.getStreet(area, page)[0]?.stallPageName ?? '';

  canUnlock = (row: StallAreaRef | StallTeamRef | null | undefined): boolean =>
    !!row && isUnlocked(row, GlobalData.player);
  canTeam = (row: StallTeamRef): boolean => isUnlocked(row, GlobalData.player);

  /** Explains how to unlock an area or a team. Empty if it is unlocked. */
  getUnlockDesc = (row: StallAreaRef | StallTeamRef): string => {
    const { level, vipLevel } = GlobalData.player;
    if (this.canUnlock(row)) return '';
    const ways = [
      row.level > level && StringUtil.format(Language.p37, row.level).trim(),
      row.vip > vipLevel && `VIP${row.vip}`,
    ];
    return `${ways.filter(Boolean).join(Language.p38)}${Language.p39}`;
  };

  getARPM(team: EarningTeam): number {
    const night = KFStallMgr.it.getStallVOByRefId(team.stallRefId);
    if (night) return night.getRankIncome(team instanceof CmdKFStallTeamInfo ? team.rank : night.myInfo?.rank);
    const row = StallRefMgr.it.getStallRefById(team.stallRefId);
    return row ? incomePerMinute(baseIncome(row), 'addition' in team ? team.addition : 0) : 0;
  }

  getCurRewardCount(team: EarningTeam, perMinute = this.getARPM(team)): number {
    const { reward } = team;
    const [before] = Array.isArray(reward) ? reward : [reward];
    const span = { showTime: longToNumber(team.showTime), endTime: longToNumber(team.endTime) };
    return earnedSince(perMinute, span, TimerUtils.serverTime) + longToNumber(before?.count);
  }

  /** Buys another attack for diamonds. If today's limit is reached, shows other ways to get attacks. */
  buyStallStrength = (tap: PointerEvent): void => {
    const { count, cost } = VipProxy.re.getModuleLeftBuyCount(STALL_STRENGTH);
    if (count > 0) {
      if (ItemUtils.checkAndShowConsumeEnoughWithLog(cost, tap))
        new CommonAlertPurLogic().onClickAdd(STALL_STRENGTH, tap);
      return;
    }
    UIHelper.showItemGetWay(new ItemVO(STALL_STRENGTH, ItemProxy.re.getCount(STALL_STRENGTH)));
    UIHelper.showTips(Language.p434);
  };
}
