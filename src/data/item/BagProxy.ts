import { BaseProxy } from '#framework/facade/BaseProxy';
import { ItemProxy } from './ItemProxy';
import { ItemVO } from './ItemVO';

/** The bag as the player sees it: items with a count above `maxPile` are split into several stacks. */
export class BagProxy extends BaseProxy {
  static override readonly NAME: string = 'BagProxy';
  declare static readonly re: BagProxy;

  getBagItemVOs(items: readonly ItemVO[]): ItemVO[] {
    return items.flatMap((item) => {
      const size = item.getItemConfig()?.maxPile ?? 0;
      if (size <= 0) return item.count > 0 ? item : [];
      return Array.from({ length: Math.ceil(item.count / size) }, (_, i) =>
        new ItemVO().setItemVO(item, Math.min(size, item.count - i * size)),
      );
    });
  }

  getTypeItemVOs(type: number): ItemVO[] {
    return this.getBagItemVOs(ItemProxy.re.getTypeItemVOs(type));
  }

  getConditionItemVOs(types: readonly number[], orders?: readonly number[]): ItemVO[] {
    return this.getBagItemVOs(ItemProxy.re.getConditionItemVOs(types, orders));
  }

  getCdkItemVOs(): ItemVO[] {
    return this.getBagItemVOs(ItemProxy.re.getCdkGifts());
  }

  getBagCapacity(type: number): number {
    return this.getTypeItemVOs(type).length;
  }
}
