import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { ArenaRewardDialogUI } from '#ui/arena/ArenaRewardDialog';
import { ArenaUtils } from '../ArenaUtils';

/** Weekly rewards by rank, with the time left until Monday. */
export class ArenaRewardDialog extends view(ArenaRewardDialogUI, eOpenRefId.arena) {
  protected override updateUI(): void {
    this.ui.listItem.array = ArenaUtils.getSeeReward();
    this.ui.timeLine.untilMonday();
  }
}
