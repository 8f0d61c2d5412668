import { KeyTaskPage } from '#features/activities/activity/view/KeyTaskPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KeyTaskViewUI } from '#ui/activity/KeyTaskView';
import { FlopProxy } from '../FlopProxy';

/** Tasks that bring tickets for the card game. */
export class FlopTaskView extends view(KeyTaskViewUI, eOpenRefId.Flop, KeyTaskPage) {
  static override readonly NAME: string = 'FlopTaskView';
  protected readonly records = FlopProxy.re.records;
  protected readonly take = FlopProxy.re.sendFlopTakeTaskReward;
}
