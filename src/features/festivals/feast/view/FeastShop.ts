import { packRows } from '#features/activities/activity/goodsRows';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { FeastShopUI } from '#ui/feast/FeastShop';
import { canBuyFood, RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { createFeastPack, DAILY, FOOD, GIFT } from '../FeastRules';
import { FeastPage } from './FeastPage';

/** Shop with food and gifts. Purchases also count as a contribution to the feast. */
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
      ...createFeastPack(row),
      calls: canBuyFood(row),
      limit: formatMerit(row) + (row.resetType === DAILY ? Language.p991 : Language.p650),
    }));
    this.ui.list.array = packRows(goods, {
      count: re.getShopInfoCount,
      locked: () => (re.getTime() > 0 ? '' : Language.p510),
      buy: re.sendReceptionShopBuy,
    });
  }
}

/**
 * Formats the feast score that a purchase brings, followed by a line break. Returns an empty text if there is no score.
 */
const formatMerit = ({ feastScore }: { readonly feastScore: number }): string =>
  feastScore ? StringUtil.format(Language.feastMerit, feastScore) : '';
