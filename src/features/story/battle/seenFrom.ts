import { GlobalData } from '#data/player/GlobalData';
import { type CmdBattleResultInfo, ReportType } from '#protocol/net';

/** Turns a battle around in which somebody else attacked the player: her side is always the own one. */
export function seenFrom(report: CmdBattleResultInfo, playerId = GlobalData.player.playerId): void {
  const { selfLineup, enemyLineup, reportInfo } = report;
  if (enemyLineup?.player?.playerId !== playerId) return;
  report.selfLineup = enemyLineup;
  report.enemyLineup = selfLineup;
  for (const entry of reportInfo) if (entry.reportType === ReportType.atk) entry.atkInfo.reverse();
}
