import { GlobalData } from '#data/player/GlobalData';
import { type CmdBattleResultInfo, ReportType } from '#protocol/net';

/** Swaps both sides of a battle if another player attacked this one, so that the player is always on the own side. */
export function putPlayerFirst(report: CmdBattleResultInfo, playerId = GlobalData.player.playerId): void {
  const { selfLineup, enemyLineup, reportInfo } = report;
  if (enemyLineup?.player?.playerId !== playerId) return;
  report.selfLineup = enemyLineup;
  report.enemyLineup = selfLineup;
  for (const entry of reportInfo) if (entry.reportType === ReportType.atk) entry.atkInfo.reverse();
}
