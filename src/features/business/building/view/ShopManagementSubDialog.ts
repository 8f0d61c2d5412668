import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { flyToCounters } from '#kit/reward/flyToCounters';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { ShopManagementSubDialogUI } from '#ui/building/ShopManagementSubDialog';
import type { LeafEvent } from '../LeafEvent';
import { showEventOutcome } from './showEventOutcome';

type ResultArgs = readonly [
  event: LeafEvent,
  success: boolean,
  option: number,
  reward: readonly MessageBody<CmdItemVO>[],
];

/** Shows the outcome of a random event for the shop owner: result text and rewards. */
export class ShopManagementSubDialog extends view(ShopManagementSubDialogUI, EFnId.industry)<ResultArgs> {
  protected override updateUI(): void {
    const [{ vo }, success, option, reward] = this.args;
    const row = vo.buildEventRef!;
    const wasChoice = option > 0 && row.type === eBUILDING_RANDOM_EVENT_TYP.choice;
    const isGood = wasChoice ? option === 1 : success;
    const words = wasChoice ? [row.result1, row.result2] : [row.text1, row.text2];
    showEventOutcome(this.ui, {
      person: PathUtil.getHeadImgUrl(row.npc),
      words: words[isGood ? 0 : 1]!,
      success,
      reward,
    });
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }
}
