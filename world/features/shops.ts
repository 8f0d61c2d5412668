import type { RowOf } from '#data/ref/table';
import { activityCopyPriceRef } from '#data/ref/tables/tables';
import {
  changesGoods,
  FULL_PRICE,
  isSoldOut,
  nextRefresh,
  purchasePeriod,
  refreshCost,
  tierCost,
} from '#features/shop/ShopRules';
import { shopItemPriceRef, shopItemRef, shopRef, shopRefreshRef } from '#features/shop/tables';
import { eShopId } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdShopInfoRspMsg, CmdShopItemVO } from '#protocol/net';
import { ZONE_HOURS } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { draw } from '../kit/chance';
import { pieces } from '../kit/clothes';
import { DIAMONDS, type Goods, goodsOf, grant, joined, owned, pay, take } from '../kit/goods';
import { happened } from '../kit/happened';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';

const DAY = 86_400_000;
/** How much lies in a shop whose goods change, and what it may cost. */
const SHELF = { size: 9, bargains: [FULL_PRICE, FULL_PRICE, FULL_PRICE, 8000, 6000] };
const DYES = { size: 8, bargains: [FULL_PRICE] };

type ItemRow = RowOf<typeof shopItemRef>;

const shops = tableOf(shopRef);
const goodsRows = tableOf(shopItemRef);
const tiers = tableOf(shopItemPriceRef);
const refreshes = tableOf(shopRefreshRef);
const refreshPrices = tableOf(activityCopyPriceRef);

interface Bought {
  /** The day, week or month of the last purchase. */
  readonly period: string;
  readonly count: number;
}

interface Shop {
  /** What lies there, and what it costs in ten-thousandths; nothing for a shop that has everything. */
  shelf: Record<number, number>;
  /** The goods change at this time. */
  until: number;
  day: number;
  free: number;
  paid: Record<number, number>;
  readonly bought: Record<number, Bought>;
}

const fresh = (): Shop => ({ shelf: {}, until: 0, day: -1, free: 0, paid: {}, bought: {} });

const periodOf = ({ world }: Player, { buyType }: ItemRow): string => purchasePeriod(buyType, world.clock.dayOf());
const isRandom = (shopId: number): boolean => changesGoods(shops.get(shopId) ?? {});

/** A second one of the same clothes would only take up room. */
const weightOf = (player: Player, { item }: ItemRow): number =>
  goodsOf(item).some(({ id }) => pieces.get(id) && owned(player, id) > 0) ? 1 : 1000;

function fill(player: Player, shop: Shop, id: number): void {
  const { size, bargains } = id === eShopId.ColouredGlaze ? DYES : SHELF;
  const rows = goodsRows
    .filter(({ shopId }) => shopId === id)
    .map((row) => ({ ...row, weight: weightOf(player, row) }));
  const pinned = rows.filter((row) => row.id === shops.get(id)?.fixedRefId);
  const others = draw(rows, size - pinned.length, {
    without: (row, drawn) => pinned.includes(row) || drawn.includes(row),
  });
  const bargain = (): number => bargains[Math.floor(Math.random() * bargains.length)]!;
  shop.shelf = Object.fromEntries([...pinned, ...others].map((row) => [row.id, bargain()]));
}

const shopsOf = remember<Record<number, Shop>>('shops', () => ({}));

/** As it stands now: with today's goods and counts. */
function visit(player: Player, id: number): Shop {
  const all = shopsOf(player);
  all[id] ??= fresh();
  const shop = all[id];
  const { clock } = player.world;
  const now = clock.now();
  const day = clock.dayOf();
  if (shop.day !== day) Object.assign(shop, { day, free: 0, paid: {} });
  const row = shops.get(id);
  if (row && isRandom(id) && shop.until <= now) {
    fill(player, shop, id);
    shop.until = nextRefresh(row.refreshTimes, day * DAY - (ZONE_HOURS * DAY) / 24, now);
  }
  return shop;
}

const boughtOf = (player: Player, shop: Shop, row: ItemRow): number => {
  const bought = shop.bought[row.id];
  return bought?.period === periodOf(player, row) ? bought.count : 0;
};

const record = (player: Player, shop: Shop, row: ItemRow): Body<CmdShopItemVO> => ({
  shopItemRefId: row.id,
  purchaseTimes: boughtOf(player, shop, row),
  discount: shop.shelf[row.id] ?? FULL_PRICE,
});

function answer(player: Player, shopId: number): Body<CmdShopInfoRspMsg> {
  const shop = visit(player, shopId);
  const rows = isRandom(shopId)
    ? Object.keys(shop.shelf).map((id) => goodsRows.get(Number(id))!)
    : goodsRows.filter((row) => row.shopId === shopId);
  const info = Object.entries(shop.paid).map(([type, refreshCount]) => ({ type: Number(type), refreshCount }));
  return {
    shopId,
    item: rows.map((row) => record(player, shop, row)),
    refreshInfo: { freeRefreshCount: shop.free, info },
  };
}

function priceOf(row: ItemRow, bought: number, count: number, discount: number): Goods[] {
  const own = tiers.filter(({ shopItemId }) => shopItemId === row.id);
  const units = Array.from({ length: count }, (_, i) =>
    goodsOf(own.length > 0 ? tierCost(own, bought + i + 1) : row.price),
  );
  return joined(units.flat()).map(({ id, count: sum }) => ({ id, count: Math.floor((sum * discount) / FULL_PRICE) }));
}

function payForRefresh(player: Player, shopId: number, shop: Shop): void {
  const rows = refreshes.filter(({ shopRefId }) => shopRefId === shopId);
  const allowed = rows.find(({ vipRefId }) => vipRefId === player.record.vipLevel) ?? rows.at(-1);
  if (shop.free < (allowed?.freeRefreshCount ?? 0)) {
    shop.free++;
    return;
  }
  const kinds = shops.get(shopId)?.refreshCostSort.split(',').filter(Boolean).map(Number) ?? [];
  for (const kind of kinds) {
    const paid = shop.paid[kind] ?? 0;
    const cost = goodsOf(refreshCost(refreshPrices, kind, paid));
    if (!cost.some(({ id }) => id === DIAMONDS)) {
      // Keys may be used as long as there are any.
      if (pay(player, cost)) return;
      continue;
    }
    if (paid >= (allowed?.itemRefreshCount ?? 0)) throw new Refusal('今天的刷新次数用完了');
    take(player, cost);
    shop.paid[kind] = paid + 1;
    return;
  }
  throw new Refusal('现在换不了货');
}

export const handlers: Handlers = {
  [CmdCode.ShopInfo]: (player, { shopId }) => answer(player, shopId),
  [CmdCode.ShopPurchaseItem]: (player, { shopId, shopItemRefId, count }) => {
    const shop = visit(player, shopId);
    const row = goodsRows.get(shopItemRefId);
    const isThere = row?.shopId === shopId && (!isRandom(shopId) || shop.shelf[row.id]);
    if (!row || !isThere) throw new Refusal('这件商品已经下架了');
    const bought = boughtOf(player, shop, row);
    if (!(count >= 1) || count > 999 || isSoldOut(row, bought + count - 1)) throw new Refusal('没有这么多货了');
    take(player, priceOf(row, bought, count, shop.shelf[row.id] ?? FULL_PRICE));
    shop.bought[row.id] = { period: periodOf(player, row), count: bought + count };
    const reward = grant(player, joined(goodsOf(row.item, count)));
    happened(player, 'buy', count, row.id);
    return { shopId, item: record(player, shop, row), reward };
  },
  [CmdCode.ShopRefresh]: (player, { shopId }) => {
    const shop = visit(player, shopId);
    if (!isRandom(shopId)) throw new Refusal('这家商店不换货');
    payForRefresh(player, shopId, shop);
    fill(player, shop, shopId);
    return answer(player, shopId);
  },
};
