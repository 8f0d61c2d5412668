import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { isPackSoldOn } from '../TravelMerchantRules';
import { travelMerchantGiftRef } from '../tables';

const merchant = activity(CmdEnumActivityType.TravelMerchant, {
  gifts: packs({
    rows: (rows) =>
      rows(travelMerchantGiftRef).map((row) => ({
        ...row,
        reward: row.gift,
        price: row.cost,
        most: row.buyLimitCount,
      })),
    isOpen: (gift, { round }) => isPackSoldOn(round.day, gift),
    payType: CmdPayType.TravelMerchantGift,
    tell: (player, { activityId, refId: giftRefId, count: buyCount, reward }) =>
      player.tell(CmdCode.TravelMerchantGiftBuyBc, { gift: { activityId, giftRefId, buyCount, reward } }),
  }),
});

export const requestHandlers: Handlers = {
  [CmdCode.TravelMerchantGiftInfo]: (player) => ({
    gifts: merchant
      .runs(player)
      .flatMap(({ activityId, gifts }) =>
        Object.entries(gifts.bought).map(([id, buyCount]) => ({ activityId, giftRefId: Number(id), buyCount })),
      ),
  }),
  [CmdCode.TravelMerchantGiftBuy]: merchant.play((_, { activityId, giftRefId }, { gifts }) => ({
    activityId,
    giftRefId,
    reward: gifts.buy(giftRefId),
  })),
};
