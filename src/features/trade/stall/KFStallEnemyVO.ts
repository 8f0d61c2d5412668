import { BaseVO } from '#framework/util/BaseVO';
import type { CmdKFStallEnemyInfo, CmdKFStallTeamInfo, CmdStallBattleInfo } from '#protocol/net';

const LAST = 99;

/** Rival who attacked the player's stalls, with the stalls that the rival's teams hold. */
export class KFStallEnemyVO extends BaseVO {
  playerId = 0;
  playerName = '';
  serverId = 0;
  guildId: number | bigint = 0;
  guildName = '';
  vipLevel = 0;
  /** Number of the rival's attacks on the player's stalls. */
  count = 0;
  rank = LAST;
  avatar = 0;
  kuafuTeams: readonly CmdKFStallTeamInfo[] = [];
  localTeams: readonly CmdStallBattleInfo[] = [];
  isKuaFu = false;

  setData(record: CmdKFStallEnemyInfo | null): void {
    this.copySrc(record);
  }
}
