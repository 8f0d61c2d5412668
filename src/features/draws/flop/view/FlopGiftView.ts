import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { CmdPayType } from '#protocol/net';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { FlopProxy, uselessTicket } from '../FlopProxy';

/** Gift packs with tickets for the card game. */
export class FlopGiftView extends view(KeyPackViewUI, eOpenRefId.Flop, KeyPackPage) {
  static override readonly NAME: string = 'FlopGiftView';
  protected readonly records = FlopProxy.re.records;
  protected override readonly payType = CmdPayType.flopType;
  protected readonly useless = uselessTicket;
  protected readonly buy = FlopProxy.re.sendFlopTakeGiftReward;
}
