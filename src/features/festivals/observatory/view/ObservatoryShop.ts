import { ItemVO } from '#data/item/ItemVO';
import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeOffer } from '#features/activities/activity/RowRules';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { ObservatoryShopUI } from '#ui/observatory/ObservatoryShop';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { ObservatoryVO } from '../ObservatoryVO';
import { EObservatoryShopType } from '../tables';
import { ObservatoryPage } from './ObservatoryPage';

const DAILY = 1;

/** Shop of an observatory, with star tokens for the pass and other goods. */
export class ObservatoryShop extends view(ObservatoryShopUI, 0, ObservatoryPage)<string> {
  protected override begin({ refMgr }: ObservatoryVO): void {
    const { imgItem, lblDesc, lblItem } = this.ui;
    const star = new ItemVO(refMgr.getConfigRef().itemRefId, 1);
    const all = refMgr.getEasyPassRefs().at(-1)?.needExp ?? 0;
    lblItem.text = StringUtil.format(Language.m111, star.itemName);
    imgItem.skin = star.getItemIcon();
    lblDesc.text = StringUtil.format(Language.m110, star.itemName, all);
  }

  protected override show(record: ObservatoryVO): void {
    const { activityId, refMgr, shopInfos, stars } = record;
    this.ui.lblCount.text = `${stars}`;
    const goods = refMgr.getShopRefsByType(EObservatoryShopType.Star).map((row) => ({
      ...normalizeOffer(row),
      limit: row.resetType === DAILY ? `${Language.p991}:` : `${Language.m113}:`,
    }));
    this.ui.list.array = packRows(goods, {
      count: shopInfos.of,
      locked: () => (record.isActivity() ? '' : Language.p510),
      buy: (refId, count) => ObservatoryProxy.re.sendObservatoryShopBuy(activityId, refId, count),
    });
  }
}
