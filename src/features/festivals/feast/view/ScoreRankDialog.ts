import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { ScoreRankDialogUI } from '#ui/feast/ScoreRankDialog';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';
import type { FeastRankRow } from './item/FeastRankItem';

/** Contributions to the feast by each member of the player's guild. */
export class ScoreRankDialog extends view(ScoreRankDialogUI, eOpenRefId.Feast, FeastPage) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ReceptionFeastGuildPersonRank]: ({ rankInfos }) => {
        this.ui.list.array = rankInfos.map(
          ({ playerName: name, score }, i): FeastRankRow => ({ place: i + 1, name, score: longToNumber(score) }),
        );
      },
    };
  }

  protected override begin(): void {
    void FeastProxy.re.sendReceptionFeastGuildPersonRank();
  }
}
