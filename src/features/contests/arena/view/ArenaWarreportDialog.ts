import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { ArenaWarreportDialogUI } from '#ui/arena/ArenaWarreportDialog';
import { ArenaProxy } from '../ArenaProxy';

/** Log of the arena challenges that the player or an opponent started. */
export class ArenaWarreportDialog extends view(ArenaWarreportDialogUI, eOpenRefId.arena) {
  protected override listens(): EventHandlers {
    const { sendArenaChallengeList } = ArenaProxy.re;
    return {
      [CmdCode.ArenaChallengeList]: this.showList,
      // Refresh the log: another player may have challenged this player.
      [CmdCode.ArenaRankBc]: () => void sendArenaChallengeList(),
    };
  }

  protected override onInitUI(): void {
    void ArenaProxy.re.sendArenaChallengeList();
  }

  private showList(): void {
    const { arenaChallengeHistoryVOs: reports } = ArenaProxy.re;
    const { listResult } = this.ui;
    listResult.array = reports;
    listResult.visible = reports.length > 0;
  }
}
