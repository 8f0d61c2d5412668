import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, type CmdGarmentShopItemBuyRspMsg, CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { type Packs, packs, type SoldPack } from '#world/kit/activity/packs';
import { countList } from '#world/kit/counts';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { garmentShopConfigRef, garmentShopRef } from '../tables';

const sale = activity(CmdEnumActivityType.GarmentShop, {
  goods: packs({
    // `cost` is the price in sale tokens. There is no purchase limit (`most`), but `isOpen` excludes owned pieces.
    rows: (rows) => rows(garmentShopRef).map((row) => ({ ...row, price: row.cost, most: 0 })),
    isOpen: ({ reward }, { round: { player } }) =>
      resolveGoods(reward).every((piece) => ownedCount(player, piece.id) === 0),
    payType: CmdPayType.garmentShopType,
    tell: (player, sold) => player.tell(CmdCode.GarmentShopBuyBc, completePurchase(player, sold)),
  }),
  visit: () => ({ wasThere: false }),
});

const infoOf = ({ bought }: Pick<Packs, 'bought'>) => ({
  nowCount: Object.values(bought).reduce((sum, count) => sum + count, 0),
  shopItems: countList(bought, 'buyCount'),
});

/** Creates the response to a purchase. If the player has now bought enough pieces for a gift, grants the gift, too. */
function completePurchase(
  player: Player,
  { activityId, refId, count, reward }: Omit<SoldPack, 'productId'>,
): MessageBody<CmdGarmentShopItemBuyRspMsg> {
  const run = sale.run(player, activityId);
  const shopInfo = infoOf(run?.goods ?? { bought: { [refId]: count } });
  const steps = run?.rows(garmentShopConfigRef) ?? [];
  const gift = steps.find(({ activeCount }) => activeCount === shopInfo.nowCount)?.activeReward ?? '';
  return { shopInfo, reward: [...reward, ...grant(player, resolveGoods(gift))] };
}

export const requestHandlers: Handlers = {
  // On the first visit to the sale, grant enough tokens for one piece.
  [CmdCode.GarmentShopInfo]: sale.play((player, _, { goods, visit }) => {
    if (!visit.wasThere) grant(player, resolveGoods(goods.rows[0]!.cost));
    visit.wasThere = true;
    return { shopInfo: infoOf(goods) };
  }),
  [CmdCode.GarmentShopItemBuy]: sale.play((player, { refId }, { activityId, goods }) => {
    const reward = goods.buy(refId);
    return completePurchase(player, { activityId, refId, count: goods.countOf(refId), reward });
  }),
};
