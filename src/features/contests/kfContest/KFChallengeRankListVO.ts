import { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdKfRankRspInfo } from '#protocol/net';
import { rankServers, type ServerStanding } from './KfContestRules';

/** Rankings of players and of servers in a cross-server contest. A server's score is the sum of its players' scores. */
export class KFChallengeRankListVO {
  readonly serverIds: readonly number[];
  readonly personList: readonly CommonRankVO[];
  readonly serverList: readonly ServerStanding[];
  /** The player's own rank and score. Null if the response doesn't contain them. */
  readonly selfPersonInfo: CommonMyRankVO | null;
  /** Rank and score of the player's server. Undefined if the server doesn't take part. */
  readonly selfServerInfo: ServerStanding | undefined;

  constructor({ rankType, serverIds, rankInfos, myRank }: CmdKfRankRspInfo) {
    const own = AccountManager.it.getLoginServer()?.id;
    this.serverIds = serverIds;
    this.personList = rankInfos.map((info, index) => new CommonRankVO(info, rankType, index + 1));
    this.serverList = rankServers(serverIds, rankInfos);
    this.selfPersonInfo = myRank && new CommonMyRankVO(myRank, rankType);
    this.selfServerInfo = this.serverList.find(({ serverId }) => serverId === own);
  }

  /** Rank of the player's server; 0 while none of its players has a score. */
  get serverPlace(): number {
    const { rank = 0, value = 0 } = this.selfServerInfo ?? {};
    return value > 0 ? rank : 0;
  }
}
