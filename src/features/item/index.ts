import { dataHooks } from '#data/hooks';
import { BagProxy } from '#data/item/BagProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { ItemInfoDialog } from './view/ItemInfoDialog';
import { ItemMoneyCardDialog } from './view/ItemMoneyCardDialog';

export const itemFeature: Feature = {
  proxies: [BagProxy],
  plug() {
    dataHooks.showItemInfo = (...args) => ViewMgr.it.push(ItemInfoDialog, args);
    dataHooks.showMoneyCards = () => ViewMgr.it.push(ItemMoneyCardDialog);
  },
};
