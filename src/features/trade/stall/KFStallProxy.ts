import { RankProxy } from '#features/contests/rank/RankProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdKFStallInfo } from '#protocol/net';
import { KFStallBattleVO } from './KFStallBattleVO';
import { KFStallEnemyVO } from './KFStallEnemyVO';
import { KFStallMgr } from './KFStallMgr';
import { StallProxy } from './StallProxy';

const ALL_ROWS = 200;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [CmdCode.KfStallEnemyInfo]: KFStallEnemyVO;
  }
}

/** Requests and broadcasts of the night market, where players of several servers compete for stalls. */
export class KFStallProxy extends BaseProxy {
  static override readonly NAME: string = 'KFStallProxy';
  declare static readonly re: KFStallProxy;

  /** The player's latest attack on the night market. */
  curBattleInfo: KFStallBattleVO | null = null;

  override onRegister(): void {
    handleBroadcast(CmdCode.KfStallUpdateBc, this, ({ stallInfos }) => {
      KFStallMgr.it.updateStallVO(stallInfos);
      // Whether the player's team has lost its place at this stall, for example because the player left the guild.
      const hasLeft = ({ refId }: CmdKFStallInfo): boolean =>
        StallProxy.re.teamOn(refId) !== undefined && !KFStallMgr.it.getStallVOByRefId(refId)?.hasMyTeam;
      if (stallInfos.some(hasLeft)) void StallProxy.re.askForTeams();
    });
    // Reload the player's teams: the attacker may have taken a stall from one of them.
    handleBroadcast(CmdCode.KfStallAttackedBc, this, () => void StallProxy.re.askForTeams());
    handleBroadcast(CmdCode.KfStallEnemyListBc, this, ({ enemies }) => {
      KFStallMgr.it.enemyIds = enemies;
    });
  }

  override clear(): void {
    KFStallMgr.it.clear();
    this.curBattleInfo = null;
  }

  /** Called when a new day begins. Reloads the night market if it was loaded before. */
  override dealOClock(): void {
    const isKnown = KFStallMgr.it.serverIds.length > 0;
    KFStallMgr.it.clear();
    if (!isKnown) return;
    void this.sendKFStallInfo();
    void this.sendKFStallEnemyList();
  }

  sendKFStallInfo = () =>
    request(CmdCode.KfStallInfo, null, ({ stallInfos, serverIds, weekTips }) => {
      KFStallMgr.it.updateStallVO(stallInfos);
      Object.assign(KFStallMgr.it, { serverIds, weekTips });
    });

  async sendKFStallEnemyInfo(targetId: number): Promise<KFStallEnemyVO> {
    const { enemy, kuafuTeams, localTeams } = await SocketMgr.it.send(CmdCode.KfStallEnemyInfo, { targetId });
    const record = new KFStallEnemyVO();
    record.setData(enemy);
    Object.assign(record, { kuafuTeams, localTeams });
    AppFacade.it.eventAll(CmdCode.KfStallEnemyInfo, record);
    return record;
  }

  sendKFStallBattleReport = () => request(CmdCode.KfStallBattleReport);

  sendKFStallBattle = (refId: number, index: number, partners: readonly number[]) =>
    request(CmdCode.KfStallBattle, { refId, index, talentRefId: [...partners] }, (answer) => {
      if (answer.stallInfo) KFStallMgr.it.updateStallVO([answer.stallInfo]);
      this.curBattleInfo = new KFStallBattleVO(answer);
    });

  /** Plays the fights of the last attack, one after another. */
  playBattleResult = (): Promise<void> | undefined => this.curBattleInfo?.play();

  sendKFStallReward = (stallRefId: number) => request(CmdCode.KfStallReward, { stallRefId });

  sendKFStallDelayBuy = (type: number, teamRefId: number) =>
    request(CmdCode.KfStallDelayBuy, { type, teamRefId }, ({ teamInfo }) => {
      if (teamInfo) KFStallMgr.it.getStallVOByRefId(teamInfo.stallRefId)?.updateInfo(teamInfo);
    });

  /**
   * Finds the most profitable stall that the player's free partners would certainly win. `stallArenaRefId` limits the
   * search to an area; 0 includes all areas.
   */
  sendKFStallSearch = (stallArenaRefId: number) => request(CmdCode.KfStallSearch, { stallArenaRefId });

  sendKFStallEnemyList = () =>
    request(CmdCode.KfStallEnemyList, null, ({ enemies }) => {
      KFStallMgr.it.enemyIds = enemies.map(({ playerId }) => playerId);
    });

  sendKFStallExit = () =>
    request(CmdCode.KfStallExit, null, ({ stallInfo }) => stallInfo && KFStallMgr.it.updateStallVO([stallInfo]));

  sendKFStallTips = () => request(CmdCode.KfStallTips);

  sendKFStallRankInfo = (type: number, index = 1, pageSize = ALL_ROWS) =>
    request(CmdCode.KfStallRankInfo, { type, index, pageSize }, (answer) => {
      KFStallMgr.it.updateRank(type, answer);
      if (answer.myRank) RankProxy.re.updateMyRankVo(type, answer.myRank);
    });
}
