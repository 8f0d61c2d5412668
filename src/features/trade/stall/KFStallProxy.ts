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

/** The night market, on which the people of several servers meet. */
export class KFStallProxy extends BaseProxy {
  static override readonly NAME: string = 'KFStallProxy';
  declare static readonly re: KFStallProxy;

  /** The last attack. */
  curBattleInfo: KFStallBattleVO | null = null;

  override onRegister(): void {
    handleBroadcast(CmdCode.KfStallUpdateBc, this, ({ stallInfos }) => {
      KFStallMgr.it.updateStallVO(stallInfos);
      // Whoever leaves her guild takes her team along.
      const hasLeft = ({ refId }: CmdKFStallInfo): boolean =>
        StallProxy.re.teamOn(refId) !== undefined && !KFStallMgr.it.getStallVOByRefId(refId)?.hasMyTeam;
      if (stallInfos.some(hasLeft)) void StallProxy.re.askForTeams();
    });
    // A place there may be hers no more.
    handleBroadcast(CmdCode.KfStallAttackedBc, this, () => void StallProxy.re.askForTeams());
    handleBroadcast(CmdCode.KfStallEnemyListBc, this, ({ enemies }) => {
      KFStallMgr.it.enemyIds = enemies;
    });
  }

  override clear(): void {
    KFStallMgr.it.clear();
    this.curBattleInfo = null;
  }

  /** A new day: whoever looks at the market sees it as it stands now. */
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

  /** Shows its fights, one after the other. */
  playBattleResult = (): Promise<void> | undefined => this.curBattleInfo?.play();

  sendKFStallReward = (stallRefId: number) => request(CmdCode.KfStallReward, { stallRefId });

  sendKFStallDelayBuy = (type: number, teamRefId: number) =>
    request(CmdCode.KfStallDelayBuy, { type, teamRefId }, ({ teamInfo }) => {
      if (teamInfo) KFStallMgr.it.getStallVOByRefId(teamInfo.stallRefId)?.updateInfo(teamInfo);
    });

  /** The best stall that her free partners surely win; area 0 means anywhere. */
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
