import { sortRows } from '#data/ref/rows';
import { exchangeRows } from '#features/activities/activity/goodsRows';
import { CyclicityType } from '#framework/enums/activities';
import { eITEM_TYPE } from '#framework/enums/items';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CyclicityCollectViewUI } from '#ui/fair/CyclicityCollectView';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { FairPage } from './FairPage';

/** Page of the fair on which players exchange tokens for items, even after the play phase. */
export class CyclicityCollectView extends view(CyclicityCollectViewUI, 0, FairPage) {
  protected readonly kind = CyclicityType.collect;

  protected override onInitUI(): void {
    const { btnBag } = this.ui;
    btnBag.clickHandler = () => pushView(btnBag, 'BagView1', eITEM_TYPE.dyActivityItem);
    void CyclicityActivityProxy.re.sendCyclicityActivityCollectEnter();
  }

  protected override show({ activity, collectInfo, swaps }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    const { list, timeExchange } = this.ui;
    timeExchange.until(activity.closeTime);
    const goods = sortRows(swaps).map((row) => ({ ...row, price: row.cost, most: row.count }));
    list.array = exchangeRows(goods, { count: collectInfo.of, buy: re.sendCyclicityActivityCollectExchange })
      .map((row) => ({ ...row, calls: true }))
      .sort((a, b) => Number(b.left > 0) - Number(a.left > 0));
  }
}
