import { dataHooks } from '#data/hooks';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { ItemComposeDialog } from './view/ItemComposeDialog';
import { ItemInfoDialog } from './view/ItemInfoDialog';
import { ItemMoneyCardDialog } from './view/ItemMoneyCardDialog';
import { ItemUseDialog } from './view/ItemUseDialog';

export const itemFeature: Feature = {
  proxies: [BagProxy],
  plug() {
    dataHooks.showItemInfo = (...args) => ViewMgr.it.push(ItemInfoDialog, args);
    dataHooks.showMoneyCards = () => ViewMgr.it.push(ItemMoneyCardDialog);
    kitHooks.useItem = (item) => ViewMgr.it.push(ItemUseDialog, [item]);
    kitHooks.compose = (item) => {
      const row = item.getItemConfig();
      const recipe = row && ItemProxy.re.getItemComposeRef(row);
      if (recipe && OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose))
        ViewMgr.it.push(ItemComposeDialog, [recipe]);
    };
  },
};
