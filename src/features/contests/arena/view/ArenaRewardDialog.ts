import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { ArenaRewardDialogUI } from '#ui/arena/ArenaRewardDialog';
import { ArenaUtils } from '../ArenaUtils';

/** Shows the weekly rewards by rank, and the time left until they are paid on Monday. */
export class ArenaRewardDialog extends view(ArenaRewardDialogUI, eOpenRefId.arena) {
  protected override updateUI(): void {
    this.ui.listItem.array = ArenaUtils.getSeeReward();
    this.ui.timeLine.untilMonday();
  }
}
