import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { MessageBody } from '#protocol/message';
import type { CmdSilkRoadItem } from '#protocol/net';
import { Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { basePrice, buyPrice, earnedSilkCoins, findFreeCargoSlot, goodsOfCity, tradeProfit } from '../../TradeRules';
import { pricesOf } from './prices';

const refs = SilkRoadRefMgr.it;
export const { SILK_ROAD_COIN1: MONEY, SILK_ROAD_COIN2: ENERGY, SILK_ROAD_COIN: SILK_COIN } = eCURRENCY_INITIAL_TYPE;
const STARTING_MONEY = 3000;

/** Piece of a trade good in the caravan's cargo. Each piece takes up one slot. */
export interface CargoPiece {
  readonly itemRefId: number;
  readonly price: number;
  readonly count: 1;
  readonly index: number;
}

export interface RoadEvent {
  readonly eventUniqueId: string;
  readonly eventRefId: number;
  readonly playerLevel: number;
}

interface Caravan {
  city: number;
  /** Cargo of the caravan, sorted by slot. */
  items: CargoPiece[];
  hasBegun: boolean;
  isClosed: boolean;
  /** Direction of the automatic trade: 1 for towns with higher ids, -1 for towns with lower ids. */
  way: 1 | -1;
  arrivals: number;
  /** Trade profit by week number. */
  readonly profits: Record<number, number>;
  /** Weeks whose ranking reward has been mailed. */
  readonly paid: number[];
  readonly today: { day: number; bought: Record<number, number>; events: RoadEvent[] };
}

const memory = definePlayerState<Caravan>('caravan', () => ({
  city: 1,
  items: [],
  hasBegun: false,
  isClosed: false,
  way: 1,
  arrivals: 0,
  profits: {},
  paid: [],
  today: { day: 0, bought: {}, events: [] },
}));

/** Profit that the player's caravan made in a week; 0 if the player has no caravan yet. */
export const weeklyProfit = (player: Player, week: number): number => memory(player).profits[week] ?? 0;
export const profitRecords = (player: Player): Pick<Caravan, 'profits' | 'paid'> => memory(player);

/** Returns the player's caravan, or refuses the request if the player hasn't unlocked the caravan yet. */
export function requireCaravan(player: Player): Caravan {
  requireFeatureOpen(player, eOpenRefId.SilkRoad);
  return caravanOf(player);
}

/** Returns the player's caravan. Resets its daily values on a new day, and grants the starting money once. */
export function caravanOf(player: Player): Caravan {
  const own = memory(player);
  if (!own.hasBegun && isFeatureOpen(player, eOpenRefId.SilkRoad)) {
    own.hasBegun = true;
    grant(player, [{ id: MONEY, count: STARTING_MONEY }]);
  }
  resetDaily(own.today, player.world, { bought: {}, events: [] });
  return own;
}

function quote({ world }: Player, good: number) {
  const { clock } = world;
  const prices = pricesOf(world, good);
  return [prices, basePrice(prices, clock.startOf(clock.dayOf()), clock.now())] as const;
}

const priceNow = (player: Player, good: number): number => buyPrice(...quote(player, good));
const profitNow = (player: Player, { itemRefId, price }: CargoPiece, city: number): number =>
  tradeProfit(...quote(player, itemRefId), city, price);

/** Moves the player's caravan to another town, and deducts the cost. Refuses towns without a direct road. */
export function moveCaravan(player: Player, city: number): void {
  const own = requireCaravan(player);
  const way = refs.getMoveRef(own.city, city);
  if (!way) throw new Refusal('没有通往那里的路');
  deduct(player, resolveGoods(way.moveCost));
  own.city = city;
  own.arrivals++;
}

const remainingStock = (own: Caravan, good: number): number =>
  (refs.getItemRef(good)?.repertory ?? 0) - (own.today.bought[good] ?? 0);
const freeSlotCount = ({ items }: Caravan): number => refs.getConfigRef().repertory - items.length;

/** Buys one piece of a good. Refuses the purchase if `price`, which the player's client showed, is outdated. */
export function buyPiece(player: Player, good: number, price: number): CargoPiece {
  const own = requireCaravan(player);
  if (!goodsOfCity(refs.getCityRef(own.city)!).includes(good)) throw new Refusal('这座城不卖这样东西');
  if (remainingStock(own, good) <= 0) throw new Refusal('今天卖完了，明天再来吧');
  if (freeSlotCount(own) <= 0) throw new Refusal('骆驼驮不下了');
  if (price !== priceNow(player, good)) throw new Refusal('价钱刚刚变了，再看看吧');
  deduct(player, [{ id: MONEY, count: price }]);
  const piece: CargoPiece = { itemRefId: good, price, count: 1, index: findFreeCargoSlot(own.items) };
  own.items.splice(piece.index - 1, 0, piece);
  own.today.bought[good] = (own.today.bought[good] ?? 0) + 1;
  return piece;
}

/** Sells the pieces in `wanted`. Refuses the whole sale if a piece isn't in the cargo or would be sold at a loss. */
export function sellPieces(
  player: Player,
  wanted: readonly Pick<MessageBody<CmdSilkRoadItem>, 'itemRefId' | 'index'>[],
) {
  const own = requireCaravan(player);
  const { clock } = player.world;
  const pieces = new Set(
    wanted.flatMap(({ itemRefId, index }) => {
      return own.items.find((one) => one.index === index && one.itemRefId === itemRefId) ?? [];
    }),
  );
  if (pieces.size === 0 || pieces.size !== wanted.length) throw new Refusal('这些货已经不在了');
  const profits = [...pieces].map((piece) => profitNow(player, piece, own.city));
  if (profits.some((one) => one < 0)) throw new Refusal('行情变了，现在卖会亏本');
  const gain = profits.reduce((sum, one) => sum + one, 0);
  const saleReward = gain + [...pieces].reduce((sum, { price }) => sum + price, 0);
  const week = clock.weekOf();
  const earned = own.profits[week] ?? 0;
  const rewardSilkCoin = earnedSilkCoins(earned, gain);
  own.profits[week] = earned + gain;
  own.items = own.items.filter((one) => !pieces.has(one));
  grant(
    player,
    [
      { id: MONEY, count: saleReward },
      { id: SILK_COIN, count: rewardSilkCoin },
    ].filter(({ count }) => count > 0),
  );
  recordAction(player, 'trade', pieces.size);
  return { saleReward, rewardSilkCoin };
}

/** Moves the caravan to the next town. At the end of the road, the caravan turns back. */
export function moveToNextTown(player: Player): number {
  const own = caravanOf(player);
  if (!refs.getCityRef(own.city + own.way)) own.way = own.way > 0 ? -1 : 1;
  moveCaravan(player, own.city + own.way);
  return own.city;
}

/** Sells the caravan's profitable goods, then buys up to half of each good's remaining stock in the current town. */
export function tradeAutomatically(player: Player) {
  const own = requireCaravan(player);
  const sold = own.items.filter((piece) => profitNow(player, piece, own.city) > 0);
  const sale = sold.length > 0 ? { items: sold, ...sellPieces(player, sold) } : undefined;
  const bought = goodsOfCity(refs.getCityRef(own.city)!)
    .reverse()
    .flatMap((good) => {
      const price = priceNow(player, good);
      const affordable = Math.floor(ownedCount(player, MONEY) / price);
      const count = Math.min(Math.ceil(remainingStock(own, good) / 2), freeSlotCount(own), affordable);
      return Array.from({ length: count }, () => buyPiece(player, good, price));
    });
  const buyCost = bought.reduce((sum, { price }) => sum + price, 0);
  return {
    tradeCity: own.city,
    ...(sale && { sale: { ...sale, items: groupPieces(sale.items) } }),
    ...(bought.length > 0 && { buy: { items: groupPieces(bought), buyCost } }),
  };
}

/** Groups pieces of the same good and price, for the list of the automatic trade's results. */
function groupPieces(pieces: readonly CargoPiece[]): MessageBody<CmdSilkRoadItem>[] {
  const piles = new Map<string, { itemRefId: number; price: number; count: number }>();
  for (const { itemRefId, price } of pieces) {
    const pile = piles.get(`${itemRefId} ${price}`) ?? { itemRefId, price, count: 0 };
    pile.count++;
    piles.set(`${itemRefId} ${price}`, pile);
  }
  return [...piles.values()];
}
