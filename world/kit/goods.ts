import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import type { Player } from '../Player';
import { rowsOf } from './tables';

export const MONEY = 100001;
export const DIAMONDS = 100002;

export interface Goods {
  readonly id: number;
  readonly count: number;
}

export const owned = (player: Player, id: number): number => player.record.items[id] ?? 0;

/** Each thing once. */
export function joined(goods: readonly Goods[]): Goods[] {
  const sums = new Map<number, number>();
  for (const { id, count } of goods) sums.set(id, (sums.get(id) ?? 0) + count);
  return [...sums].map(([id, count]) => ({ id, count }));
}

/** Takes the whole cost, or nothing when something is short. */
export function pay(player: Player, cost: readonly Goods[]): boolean {
  if (joined(cost).some(({ id, count }) => !(count >= 0) || owned(player, id) < count)) return false;
  change(player, cost, -1);
  return true;
}

/** Adds the goods, and tells the bag before the answer that brings them. */
export function grant(player: Player, goods: readonly Goods[]): void {
  change(player, goods, 1);
  for (const { id, count } of goods) player.world.events.emit('gained', player, id, count);
}

function change(player: Player, goods: readonly Goods[], sign: 1 | -1): void {
  const { items } = player.record;
  for (const { id, count } of goods) items[id] = owned(player, id) + sign * count;
  const changed = [...new Map(goods.map((one) => [one.id, { ...one, count: owned(player, one.id) }])).values()];
  if (changed.length > 0) player.tell(CmdCode.ItemBc, { itemList: changed.map(itemVO) });
}

/** An item or reward as messages carry it. */
export const itemVO = ({ id, count }: Goods): Body<CmdItemVO> => ({
  itemRefId: id,
  count,
  itemType: items.get(id)?.type ?? CmdItemType.item,
});

/** Every row of the item table, by id. */
export const items = new Map(
  rowsOf({
    name: 'ItemRef',
    columns: { refId: 0, type: 0, price: '', effectType: 0, effectValue: '' },
  }).map((row) => [row.refId as number, row]),
);

const groupRows = rowsOf({
  name: 'RewardGroupRef',
  columns: { rewardGroupId: 0, itemId: 0, amount: 0, weight: 0 },
});

/** The second kind of entry in a reward text is a group, of which one row is drawn. */
const GROUP = 2;

/** Reads the cost and reward texts of the design tables: "type_id_count", joined by commas. */
export function goodsOf(text: string, times = 1): Goods[] {
  return text
    .split(',')
    .filter(Boolean)
    .flatMap((part) => {
      const [type = 1, id = 0, count = 0] = part.split('_').map(Number);
      return type === GROUP ? Array.from({ length: count * times }, () => drawn(id)) : { id, count: count * times };
    });
}

function drawn(group: number): Goods {
  const rows = groupRows.filter(({ rewardGroupId }) => rewardGroupId === group);
  let ticket = Math.random() * rows.reduce((sum, { weight }) => sum + weight, 0);
  const row = rows.find(({ weight }) => (ticket -= weight) < 0) ?? rows[0];
  return { id: row?.itemId ?? MONEY, count: row?.amount ?? 0 };
}
