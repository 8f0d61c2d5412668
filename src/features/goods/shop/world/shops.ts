import type { RowOf } from '#data/ref/table';
import { activityCopyPriceRef } from '#data/ref/tables/tables';
import { arenaStateOf } from '#features/contests/arena/world/arenaKit';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { SILK_COIN } from '#features/trade/silkRoad/world/caravan/caravan';
import { pieceGoodsIds } from '#features/wardrobe/dream/DreamRules';
import { dreamRef } from '#features/wardrobe/dream/tables';
import { eShopId } from '#framework/enums/shops';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO, CmdShopInfoRspMsg } from '#protocol/net';
import { DAY, ZONE_HOURS } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { clothingRows } from '#world/kit/clothes';
import { constantNumber } from '#world/kit/constants';
import { createBuyHandler } from '#world/kit/createBuyHandler';
import { definePlayerState } from '#world/kit/defineState';
import { DIAMONDS, deduct, type Goods, ownedCount, resolveGoods, tryDeduct } from '#world/kit/goods';
import { guildLevelOf, guildOf, requireGuild } from '#world/kit/guilds';
import { purchaseConditions } from '#world/kit/purchaseConditions';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import {
  buyerConditions,
  FULL_PRICE,
  hasRandomGoods,
  nextShopRefresh,
  purchaseCost,
  purchasePeriod,
  shopRefreshCost,
} from '../ShopRules';
import { shopItemPriceRef, shopItemRef, shopRef, shopRefreshRef } from '../tables';

/** Number of goods that are chosen at random for a shop, in addition to those that it always sells. */
const RANDOM_GOODS_COUNT = 8;
/**
 * Prices of random goods, in ten-thousandths of the full price. One is chosen at random, so repeated values are more
 * likely.
 */
const DISCOUNTS = [FULL_PRICE, FULL_PRICE, FULL_PRICE, 9500, 9000, 8000, 7000];

type ItemRow = RowOf<typeof shopItemRef>;

const shops = loadRows(shopRef);
const goodsRows = loadRows(shopItemRef);
const tiers = loadRows(shopItemPriceRef);
const refreshes = loadRows(shopRefreshRef);
const refreshPrices = loadRows(activityCopyPriceRef);
/** Number of coins that the player can't spend in shops, because the caravan needs them to travel. */
const RESERVED_COINS = constantNumber('SILK_ROAD_RETAIN_MONEY');
/** Ids of goods that belong to the clothes collections. They are always on sale, even in shops with random goods. */
const alwaysOnSale = new Set(loadRows(dreamRef).flatMap(pieceGoodsIds));

interface Bought {
  /** Day, week or month in which the player last bought the goods, as returned by `purchasePeriod`. */
  readonly period: string;
  readonly count: number;
}

interface Shop {
  /** Goods on sale in a shop with random goods: their prices by goods id, in ten-thousandths of the full price. */
  shelf: Record<number, number>;
  /** Whether the player has seen the current goods and prices. Purchases are refused until then. */
  isSeen: boolean;
  /** Time at which the shop next changes its goods. */
  until: number;
  day: number;
  free: number;
  paid: Record<number, number>;
  readonly bought: Record<number, Bought>;
}

const fresh = (): Shop => ({ shelf: {}, isSeen: false, until: 0, day: -1, free: 0, paid: {}, bought: {} });

const periodOf = ({ world }: Player, { buyType }: ItemRow): string => purchasePeriod(buyType, world.clock.dayOf());
const isRandom = (shopId: number): boolean => hasRandomGoods(shops.get(shopId) ?? {});

/** Weight of goods in the random selection. Clothes that the player already has are very unlikely. */
const weightOf = (player: Player, { item }: ItemRow): number =>
  resolveGoods(item).some(({ id }) => clothingRows.get(id) && ownedCount(player, id) > 0) ? 1 : 1000;

function drawGoods(player: Player, shop: Shop, id: number): void {
  const rows = goodsRows
    .filter((row) => row.shopId === id && !alwaysOnSale.has(row.id))
    .map((row) => ({ ...row, weight: weightOf(player, row) }));
  const pinned = rows.filter((row) => row.id === shops.get(id)?.fixedRefId);
  const others = draw(rows, RANDOM_GOODS_COUNT, {
    without: (row, drawn) => pinned.includes(row) || drawn.includes(row),
  });
  const bargain = (): number => (id === eShopId.ColouredGlaze ? FULL_PRICE : pickRandom(DISCOUNTS)!);
  shop.isSeen = false;
  shop.shelf = Object.fromEntries([...pinned, ...others].map((row) => [row.id, bargain()]));
}

const shopsOf = definePlayerState<Record<number, Shop>>('shops', () => ({}));

/** Returns a shop's state, after resetting the refresh counts on a new day and replacing outdated random goods. */
function currentShop(player: Player, id: number): Shop {
  if (id === eShopId.GuildShop) requireGuild(player);
  const row = shops.get(id);
  // Don't save a state for unknown shops.
  const all: Record<number, Shop> = row ? shopsOf(player) : {};
  all[id] ??= fresh();
  const shop = resetDaily(all[id], player.world, { free: 0, paid: {} });
  const now = player.world.clock.now();
  if (row && isRandom(id) && shop.until <= now) {
    drawGoods(player, shop, id);
    shop.until = nextShopRefresh(row.refreshTimes, shop.day * DAY - (ZONE_HOURS * DAY) / 24, now);
  }
  return shop;
}

const boughtOf = (player: Player, shop: Shop, row: ItemRow): number => {
  const bought = shop.bought[row.id];
  return bought?.period === periodOf(player, row) ? bought.count : 0;
};

const record = (player: Player, shop: Shop, row: ItemRow) => ({
  shopItemRefId: row.id,
  purchaseTimes: boughtOf(player, shop, row),
  discount: shop.shelf[row.id] ?? FULL_PRICE,
});

/** Goods that the shop sells now. */
const rowsIn = (shopId: number, { shelf }: Shop): ItemRow[] =>
  goodsRows.filter(
    (row) => row.shopId === shopId && (!isRandom(shopId) || row.id in shelf || alwaysOnSale.has(row.id)),
  );

function shopInfoFor(player: Player, shopId: number): MessageBody<CmdShopInfoRspMsg> {
  const shop = currentShop(player, shopId);
  shop.isSeen = true;
  const info = Object.entries(shop.paid).map(([type, refreshCount]) => ({ type: Number(type), refreshCount }));
  return {
    shopId,
    item: rowsIn(shopId, shop).map((row) => record(player, shop, row)),
    refreshInfo: { freeRefreshCount: shop.free, info },
  };
}

function isUnlocked(player: Player, { shopId, purchaseAuthority, parameter }: ItemRow): boolean {
  const { level, vipLevel } = player.record;
  const guild = guildOf(player);
  const guildLevel = guild ? guildLevelOf(guild).refId : 0;
  const buyer = { level, vipLevel, guildLevel, arenaMaxRank: arenaStateOf(player).best };
  const isOpen = isFeatureOpen(player, shops.get(shopId)?.funcOpenId ?? 0);
  const holds =
    buyerConditions[purchaseAuthority]?.(buyer, parameter) ??
    purchaseConditions[purchaseAuthority]?.(player, parameter);
  return isOpen && (holds ?? false);
}

function buy(player: Player, shopId: number, shop: Shop, id: number, count: number): MessageBody<CmdItemVO>[] {
  if (isRandom(shopId) && !shop.isSeen && !alwaysOnSale.has(id)) throw new Refusal('货架刚换了新货，再看看吧');
  const rows = rowsIn(shopId, shop).filter((row) => isUnlocked(player, row));
  const bought = Object.fromEntries(rows.map((row) => [row.id, boughtOf(player, shop, row)]));
  const costOf = (row: ItemRow, units: number): Goods[] => {
    const price = { price: row.price, tiers: tiers.filter(({ shopItemId }) => shopItemId === row.id) };
    const cost = resolveGoods(purchaseCost(price, record(player, shop, row), units));
    const coins = cost.find((one) => one.id === SILK_COIN);
    if (coins && ownedCount(player, SILK_COIN) < coins.count + RESERVED_COINS) throw new Refusal('要给商队留些驼铃币');
    return cost;
  };
  const reward = createBuyHandler(rows, costOf)(player, bought, id, count);
  shop.bought[id] = { period: periodOf(player, goodsRows.get(id)!), count: bought[id]! };
  return reward;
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
    const cost = resolveGoods(shopRefreshCost(refreshPrices, kind, paid));
    if (!cost.some(({ id }) => id === DIAMONDS)) {
      // Refreshes for other items than diamonds have no daily limit. If the player can't pay, try the next price type.
      if (tryDeduct(player, cost)) return;
      continue;
    }
    if (paid >= (allowed?.itemRefreshCount ?? 0)) throw new Refusal('今天的刷新次数用完了');
    deduct(player, cost);
    shop.paid[kind] = paid + 1;
    return;
  }
  throw new Refusal('现在换不了货');
}

export const requestHandlers: Handlers = {
  [CmdCode.ShopInfo]: (player, { shopId }) => shopInfoFor(player, shopId),
  [CmdCode.ShopPurchaseItem]: (player, { shopId, shopItemRefId, count }) => {
    const shop = currentShop(player, shopId);
    const reward = buy(player, shopId, shop, shopItemRefId, count);
    return { shopId, item: record(player, shop, goodsRows.get(shopItemRefId)!), reward };
  },
  [CmdCode.ShopRefresh]: (player, { shopId }) => {
    const shop = currentShop(player, shopId);
    if (!isRandom(shopId)) throw new Refusal('这家商店不换货');
    payForRefresh(player, shopId, shop);
    drawGoods(player, shop, shopId);
    return shopInfoFor(player, shopId);
  },
};
