import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { deduct, type Goods, grant, mergeGoods, resolveGoods } from './goods';
import { recordAction } from './recordAction';

/** An item for sale, as a row of a design table describes it. */
export interface ItemForSale {
  readonly id: number;
  /** Goods that the player gets for each purchased unit, as a reward text: "type_id_count,…". */
  readonly item: string;
  /** Price of one unit; empty if the unit is free of charge. */
  readonly price: string;
  /** Maximum number of units that a player can buy; 0 for no limit. */
  readonly amount: number;
}

/**
 * Maximum number of units in one purchase, for items without a limit of their own. Requests for more can only be errors
 * or attacks.
 */
const MAX_UNITS = 1_000_000;

/** Creates a function that sells items for in-game goods and counts the purchases by item id in `bought`. */
export const createBuyHandler =
  <W extends ItemForSale>(
    rows: readonly W[],
    costOf: (row: W, count: number, bought: number) => readonly Goods[] = ({ price }, count) =>
      resolveGoods(price, count),
  ) =>
  (player: Player, bought: Record<number, number>, id: number, count = 1): MessageBody<CmdItemVO>[] => {
    const row = rows.find((one) => one.id === id);
    if (!row) throw new Refusal('这件商品已经下架了');
    const before = bought[id] ?? 0;
    const left = row.amount > 0 ? row.amount - before : MAX_UNITS;
    if (!(Number.isInteger(count) && count >= 1 && count <= left)) throw new Refusal('没有这么多货了');
    deduct(player, costOf(row, count, before));
    bought[id] = before + count;
    const reward = grant(player, mergeGoods(resolveGoods(row.item, count)));
    recordAction(player, 'buy', count, id);
    return reward;
  };
