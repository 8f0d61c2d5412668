import type { RowOf } from '#data/ref/table';
import { garmentShopConfigRef, garmentShopRef } from '#features/dress/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, type Run } from '../kit/activity/activity';
import { type Rows, rowsEver } from '../kit/activity/files';
import { countList } from '../kit/counts';
import { goodsOf, grant, owned, take } from '../kit/goods';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';

interface Visit {
  /** How often she bought each of the goods. */
  readonly bought: Record<number, number>;
  wasThere: boolean;
}
type Goods = RowOf<typeof garmentShopRef>;

const newVisit = (): Visit => ({ bought: {}, wasThere: false });
const { GarmentShop } = CmdEnumActivityType;
const sale = activity(GarmentShop, { state: newVisit });

const infoOf = ({ bought }: Visit) => ({
  nowCount: Object.values(bought).reduce((sum, count) => sum + count, 0),
  shopItems: countList(bought, 'buyCount'),
});

/** What is for sale and not hers yet. */
function offer({ player, rows }: Run<Visit>, id: string | number): Goods | undefined {
  const goods = rows(garmentShopRef).find(({ refId }) => refId === Number(id));
  return goods && goodsOf(goods.reward).every((piece) => owned(player, piece.id) === 0) ? goods : undefined;
}

/** Hands a piece over, and with the last of a number of them a gift. */
function handOver(player: Player, rows: Rows, visit: Visit, { refId, reward }: Goods) {
  visit.bought[refId] = (visit.bought[refId] ?? 0) + 1;
  const shopInfo = infoOf(visit);
  const gift =
    rows(garmentShopConfigRef).find(({ activeCount }) => activeCount === shopInfo.nowCount)?.activeReward ?? '';
  return { shopInfo, reward: grant(player, [...goodsOf(reward), ...goodsOf(gift)]) };
}

export const handlers: Handlers = {
  // Whoever looks in gets the tokens for one piece.
  [CmdCode.GarmentShopInfo]: sale.play((player, _, { rows, state }) => {
    if (!state.wasThere) grant(player, goodsOf(rows(garmentShopRef)[0]!.cost));
    state.wasThere = true;
    return { shopInfo: infoOf(state) };
  }),
  [CmdCode.GarmentShopItemBuy]: sale.play((player, { refId }, run) => {
    const goods = offer(run, refId);
    if (!goods?.cost) throw new Refusal('这一件现在不能买');
    take(player, goodsOf(goods.cost));
    return handOver(player, run.rows, run.state, goods);
  }),
};

sells(CmdPayType.garmentShopType, {
  find: ({ param }) => rowsEver(GarmentShop)(garmentShopRef).find(({ refId }) => refId === Number(param)),
  check: (player, { param, productId }) => sale.runs(player).some((run) => offer(run, param)?.productId === productId),
  deliver(player, { param }) {
    const { rows, state } = sale.runs(player)[0] ?? { rows: rowsEver(GarmentShop), state: newVisit() };
    const goods = rows(garmentShopRef).find(({ refId }) => refId === Number(param))!;
    player.tell(CmdCode.GarmentShopBuyBc, handOver(player, rows, state, goods));
  },
});
