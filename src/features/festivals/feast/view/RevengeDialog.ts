import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { RevengeDialogUI } from '#ui/feast/RevengeDialog';
import { FeastProxy } from '../FeastProxy';
import { PLUNDER_LOG_TYPE } from '../FeastRules';
import { FeastPage } from './FeastPage';

/** Log of the plunders and acts of revenge that involve the player. */
export class RevengeDialog extends view(RevengeDialogUI, eOpenRefId.Feast, FeastPage) {
  protected override updateUI(): void {
    // Whether another player tried to avenge a plunder by this player, but failed. The list hides such entries.
    const isVain = (log: { defId: number; srcUuid: string; score: number | bigint }): boolean =>
      log.defId === GlobalData.player.playerId && log.srcUuid !== '' && Number(log.score) === 0;
    this.ui.list.array = FeastProxy.re.getBossLogs().filter((log) => log.type === PLUNDER_LOG_TYPE && !isVain(log));
  }
}
