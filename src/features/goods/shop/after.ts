import { ItemUtils } from '#data/item/ItemUtils';
import { eShopId } from '#framework/enums/shops';
import type { EventHandlers } from '#framework/facade/EventMap';
import { showReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';

/** Ids of the shops whose purchases open the reward dialog. Other shops only show a short message. */
const SHOPS_WITH_REWARD_DIALOG: readonly number[] = [
  eShopId.SoulmateClothesShop1,
  eShopId.SoulmateClothesShop2,
  eShopId.SoulmateClothesShop3,
  eShopId.SoulmateClothesShop4,
  eShopId.ClothesShop,
  eShopId.ColouredGlaze,
  eShopId.DiamondShopSecondPage,
];

/** Shows the purchased goods. */
export const purchaseHandlers: EventHandlers = {
  [CmdCode.ShopPurchaseItem]({ shopId, reward }) {
    const goods = ItemUtils.server2itemList(reward);
    // New partners are presented in a dialog of their own.
    if (goods[0]?.itemType === CmdItemType.talentReward) return;
    if (SHOPS_WITH_REWARD_DIALOG.includes(shopId)) showReward(goods, { newClothes: false });
    else UIHelper.showTipsItemRewards(goods);
  },
};
