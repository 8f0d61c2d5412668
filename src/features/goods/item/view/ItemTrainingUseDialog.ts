import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { ItemNumChangeBase } from './ItemNumChangeBase';

export type TrainingArgs = readonly [item: ItemVO, partnerId: number, pointsLeft: number];

/** Gives training items to a partner. `pointsLeft`: number of training points until the partner's limit. */
export class ItemTrainingUseDialog extends ItemNumChangeBase<TrainingArgs> {
  static override readonly NAME: string = 'ItemTrainingUseDialog';

  protected override updateUI(): void {
    const [item, , pointsLeft] = this.args;
    const gain = Number(item.useEffect.split('_')[1]) || 1;
    const max = Math.min(item.getBagCount(), Math.floor(pointsLeft / gain));
    this.changeItemVO(item, max);
    this.ui.uiCount.count = max;
  }

  protected override use(count: number): Promise<unknown> {
    return ItemProxy.re.sendItemUse(this.item.itemRefId, count, `{id:${this.args[1]}}`);
  }
}
