import { GlobalData } from '#data/player/GlobalData';
import { type CmdBattleResultInfo, ReportType } from '#protocol/net';

/** Swaps the teams in the report if another player attacked, so that `selfLineup` is always the player's team. */
export function putPlayerFirst(report: CmdBattleResultInfo, playerId = GlobalData.player.playerId): void {
  const { selfLineup, enemyLineup, reportInfo } = report;
  if (enemyLineup?.player?.playerId !== playerId) return;
  report.selfLineup = enemyLineup;
  report.enemyLineup = selfLineup;
  for (const fighter of enemyLineup.talent) fighter.isEnemy = false;
  for (const fighter of selfLineup?.talent ?? []) fighter.isEnemy = true;
  for (const entry of reportInfo) if (entry.reportType === ReportType.atk) entry.atkInfo.reverse();
}
