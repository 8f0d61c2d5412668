import type { Body } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { deduct, type Goods, grant, mergeGoods, resolveGoods } from './goods';
import { recordAction } from './recordAction';

/** Something for sale, as the design tables have it. */
export interface Ware {
  readonly id: number;
  /** What one is. */
  readonly item: string;
  /** What one costs; nothing is free. */
  readonly price: string;
  /** So many each; 0 is no limit. */
  readonly amount: number;
}

/** More at once is no purchase but a mistake, or an attack. */
const MOST = 1_000_000;

/**
 * Sells free packs, and those that are paid with things: `const buy = sell(rows)`, and in a handler
 * `{ reward: buy(player, bought, id, count) }`. `bought` is what the feature remembers of her: how many of each she has
 * had. Where a price rises or falls, `costOf` tells what so many more cost.
 */
export const sell =
  <W extends Ware>(
    rows: readonly W[],
    costOf: (row: W, count: number, bought: number) => readonly Goods[] = ({ price }, count) =>
      resolveGoods(price, count),
  ) =>
  (player: Player, bought: Record<number, number>, id: number, count = 1): Body<CmdItemVO>[] => {
    const row = rows.find((one) => one.id === id);
    if (!row) throw new Refusal('这件商品已经下架了');
    const before = bought[id] ?? 0;
    const left = row.amount > 0 ? row.amount - before : MOST;
    if (!(Number.isInteger(count) && count >= 1 && count <= left)) throw new Refusal('没有这么多货了');
    deduct(player, costOf(row, count, before));
    bought[id] = before + count;
    const reward = grant(player, mergeGoods(resolveGoods(row.item, count)));
    recordAction(player, 'buy', count, id);
    return reward;
  };
