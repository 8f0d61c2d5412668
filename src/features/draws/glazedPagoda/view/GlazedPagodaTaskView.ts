import { KeyTaskPage } from '#features/activities/activity/view/KeyTaskPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KeyTaskViewUI } from '#ui/activity/KeyTaskView';
import { GlazedPagodaProxy } from '../GlazedPagodaProxy';

/** Tasks that bring bells for the pagoda lottery. */
export class GlazedPagodaTaskView extends view(KeyTaskViewUI, eOpenRefId.GlazedPagoda, KeyTaskPage) {
  static override readonly NAME: string = 'GlazedPagodaTaskView';
  protected readonly records = GlazedPagodaProxy.re.records;
  protected readonly take = GlazedPagodaProxy.re.sendTakeTask;
}
