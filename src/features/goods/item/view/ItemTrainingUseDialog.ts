import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { ItemNumChangeBase } from './ItemNumChangeBase';

export type TrainingArgs = readonly [item: ItemVO, partnerId: number, room: number];

/** Gives training items to a partner. `room` is the number of training points left until the partner's limit. */
export class ItemTrainingUseDialog extends ItemNumChangeBase<TrainingArgs> {
  static override readonly NAME: string = 'ItemTrainingUseDialog';

  protected override updateUI(): void {
    const [item, , room] = this.args;
    const gain = Number(item.useEffect.split('_')[1]) || 1;
    const max = Math.min(item.getBagCount(), Math.floor(room / gain));
    this.changeItemVO(item, max);
    this.ui.uiCount.count = max;
  }

  protected override use(count: number): Promise<unknown> {
    return ItemProxy.re.sendItemUse(this.item.itemRefId, count, `{id:${this.args[1]}}`);
  }
}
