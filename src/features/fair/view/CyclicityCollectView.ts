import { ItemUtils } from '#data/item/ItemUtils';
import { CyclicityType } from '#framework/enums/activities';
import { eITEM_TYPE } from '#framework/enums/items';
import { type Listens, on } from '#framework/facade/Bodies';
import type { Exchange } from '#kit/view/exchange';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CyclicityCollectViewUI } from '#ui/cyclicityActivity/CyclicityCollectView';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { FairPage } from './FairPage';

/** Goods for the fair's tokens, also when it has ended. */
export class CyclicityCollectView extends FairPage<CyclicityCollectViewUI> {
  static override readonly NAME: string = 'CyclicityCollectView';
  static override readonly layout = CyclicityCollectViewUI;
  protected readonly kind = CyclicityType.collect;

  protected override listens(): Listens {
    return { ...super.listens(), ...on([CmdCode.ItemBc], this.updateUI) };
  }

  protected override onInitUI(): void {
    const { btnBag } = this.ui;
    btnBag.clickHandler = () => open(btnBag, 'BagView1', eITEM_TYPE.dyActivityItem);
    void CyclicityActivityProxy.re.sendCyclicityActivityCollectEnter();
  }

  protected show(): void {
    const { re } = CyclicityActivityProxy;
    const { list, timeExchange } = this.ui;
    timeExchange.until(re.activity!.closeTime);
    list.array = re.collection.map(
      ({ refId, cost, reward, left }): Exchange => ({
        goods: ItemUtils.design2itemList(reward)[0]!,
        cost: ItemUtils.design2itemList(cost),
        left,
        calls: true,
        asksForLast: true,
        exchange: (count) => re.sendCyclicityActivityCollectExchange(refId, count),
      }),
    );
  }
}
