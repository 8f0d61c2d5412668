import { showEventOutcome } from '#features/business/building/view/showEventOutcome';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { flyToCounters } from '#kit/reward/flyToCounters';
import type { CmdItemVO } from '#protocol/net';
import { ShopManagementSubDialogUI } from '#ui/building/ShopManagementSubDialog';
import type { SilkRoadRandomWeightRef } from '../SilkRoadRefMgr';

type ResultArgs = readonly [
  row: SilkRoadRandomWeightRef,
  success: boolean,
  reward: readonly CmdItemVO[],
  partner: number,
];

/** Result of a partner's errand, with its reward. */
export class EventSendResultDialog extends view(ShopManagementSubDialogUI, eOpenRefId.industry)<ResultArgs> {
  static override readonly NAME: string = 'EventSendResultDialog';

  protected override onInitUI(): void {
    const [{ result1, result2 }, success, reward, partner] = this.args;
    const words = success ? result1 : result2;
    showEventOutcome(this.ui, { person: PathUtil.getHeadImgUrl(partner), words, success, reward });
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }
}
