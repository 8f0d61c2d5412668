import { packRows } from '#features/activities/activity/goodsRows';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { FeastShopUI } from '#ui/feast/FeastShop';
import { callsFor, RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { DAILY, FOOD, GIFT, packOf } from '../FeastRules';
import { FeastPage } from './FeastPage';

/** Dishes and gifts for the feast. Each also counts as something that she did for it. */
export class FeastShop extends view(FeastShopUI, eOpenRefId.Feast, FeastPage)<number | undefined> {
  private type: number = FOOD;

  protected override begin(): void {
    bindTabs(this.ui.tab, [FOOD, GIFT], {
      label: (type) => (type === FOOD ? Language.w116 : Language.w117),
      badge: (type) => RPFeastCtrl.path('event', 'shop', type),
      first: this.args ?? 0,
      select: (type) => {
        this.type = type;
        this.updateUI();
      },
    });
  }

  protected override updateUI(): void {
    const { re } = FeastProxy;
    const goods = re.getShopRefs(this.type).map((row) => ({
      ...packOf(row),
      calls: callsFor(row),
      limit: meritOf(row) + (row.resetType === DAILY ? Language.p991 : Language.p650),
    }));
    this.ui.list.array = packRows(goods, {
      count: re.getShopInfoCount,
      locked: () => (re.getTime() > 0 ? '' : Language.p510),
      buy: re.sendReceptionShopBuy,
    });
  }
}

/** What a purchase counts for the feast. */
const meritOf = ({ feastScore }: { readonly feastScore: number }): string =>
  feastScore ? StringUtil.format(Language.feastMerit, feastScore) : '';
