import { KeyTaskPage } from '#features/activities/activity/view/KeyTaskPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KeyTaskViewUI } from '#ui/activity/KeyTaskView';
import { TalaashProxy } from '../TalaashProxy';

/** Tasks that bring keys for the pet board. */
export class TalaashTaskView extends view(KeyTaskViewUI, eOpenRefId.Talaash, KeyTaskPage) {
  static override readonly NAME: string = 'TalaashTaskView';
  protected readonly records = TalaashProxy.re.records;
  protected readonly take = TalaashProxy.re.sendTakeTaskReward;
}
