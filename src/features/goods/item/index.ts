import { dataHooks } from '#data/hooks';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';

/** Dialogs to view, use, sell, compose and split items. */
export const itemFeature: Feature = {
  proxies: [BagProxy],
  after: {
    [CmdCode.ItemSale]: showAnswerReward,
    [CmdCode.ItemCompound]: showAnswerReward,
    [CmdCode.ItemSplit]: showAnswerReward,
  },
  refused: {
    // Close the dialog for giving flowers after a refusal: the recipient may no longer be a friend.
    [CmdCode.ItemUse]: viewCloser('ItemFlowerUseDialog'),
  },
  plug() {
    dataHooks.showItemInfo = (...args) => ViewMgr.it.push('ItemInfoDialog', args);
    dataHooks.showMoneyCards = () => ViewMgr.it.push('ItemMoneyCardDialog');
    kitHooks.useItem = (item) => ViewMgr.it.push('ItemUseDialog', [item]);
    kitHooks.compose = (item) => {
      const row = item.getItemConfig();
      const recipe = row && ItemProxy.re.getItemComposeRef(row);
      if (recipe && OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose))
        ViewMgr.it.push('ItemComposeDialog', [recipe]);
    };
  },
};
