import { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdKfRankRspInfo } from '#protocol/net';
import { type ServerStanding, serverStandings } from './KfContestRules';

/** How players of several servers stand, and their servers by what those players have together. */
export class KFChallengeRankListVO {
  readonly serverIds: readonly number[];
  readonly personList: readonly CommonRankVO[];
  readonly serverList: readonly ServerStanding[];
  /** Nothing until the server knows her. */
  readonly selfPersonInfo: CommonMyRankVO | null;
  /** That of her own server; nothing when it takes no part. */
  readonly selfServerInfo: ServerStanding | undefined;

  constructor({ rankType, serverIds, rankInfos, myRank }: CmdKfRankRspInfo) {
    const own = AccountManager.it.getLoginServer()?.id;
    this.serverIds = serverIds;
    this.personList = rankInfos.map((info, index) => new CommonRankVO(info, rankType, index + 1));
    this.serverList = serverStandings(serverIds, rankInfos);
    this.selfPersonInfo = myRank && new CommonMyRankVO(myRank, rankType);
    this.selfServerInfo = this.serverList.find(({ serverId }) => serverId === own);
  }

  /** 0 as long as nobody who lives on her server has a score. */
  get serverPlace(): number {
    const { rank = 0, value = 0 } = this.selfServerInfo ?? {};
    return value > 0 ? rank : 0;
  }
}
