import { type Goods, mergeGoods } from '#data/item/rewardText';
import { itemRef, rewardGroupRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { REFUSAL_CODE, Refusal } from '../handlers';
import type { Player } from '../Player';
import { draw } from './chance';
import { loadRows } from './tables';

export { type Goods, mergeGoods };

/** Item id of gold, the currency that shops earn. */
export const MONEY = 100001;
/** Item id of diamonds, the currency that players buy for real money. */
export const DIAMONDS = 100002;
/** Item id of renown: the experience points with which players reach the next level. */
export const RENOWN = 100004;

export const ownedCount = (player: Player, id: number): number => player.record.items[id] ?? 0;

/** Formats goods as the attachment of an in-game mail: "1_id_count,…". */
export const formatAttachment = (goods: readonly Goods[]): string =>
  mergeGoods(goods)
    .map(({ id, count }) => `1_${id}_${count}`)
    .join(',');

/** Callbacks by item id, called when a player can't pay: they credit income that the client already displays. */
export const shortfallHandlers = new Map<number, (player: Player) => void>();

const isShort = (player: Player, cost: readonly Goods[]): boolean =>
  mergeGoods(cost).some(({ id, count }) => !(count >= 0) || ownedCount(player, id) < count);

/** Deducts a cost from the player's items. Returns false and deducts nothing if the player can't pay. */
export function tryDeduct(player: Player, cost: readonly Goods[]): boolean {
  if (isShort(player, cost)) for (const { id } of cost) shortfallHandlers.get(id)?.(player);
  if (isShort(player, cost)) return false;
  changeItems(player, cost, -1);
  for (const { id, count } of cost) player.world.events.emit('spent', player, id, count);
  return true;
}

/** Deducts a cost from the player's items. Refuses the request if the player has too few of an item. */
export function deduct(player: Player, cost: readonly Goods[]): void {
  if (tryDeduct(player, cost)) return;
  const short = mergeGoods(cost).find(({ id, count }) => !(ownedCount(player, id) >= count));
  throw new Refusal(`${items.get(short?.id ?? 0)?.name ?? '材料'}不够`, REFUSAL_CODE.notEnough);
}

/** Functions by item type that grant special rewards, such as partners. They return items to store instead. */
export const rewardHandlers = new Map<number, (player: Player, goods: Goods) => readonly Goods[]>();

/** Grants goods to a player, notifies the client, and returns the goods for the response. */
export function grant(player: Player, goods: readonly Goods[]): MessageBody<CmdItemVO>[] {
  const won = goods.flatMap((one) => {
    const turn = rewardHandlers.get(items.get(one.id)?.type ?? 0);
    if (!turn) return { shown: one, kept: [one] };
    const kept = turn(player, one);
    return kept.length > 0 ? kept.map((left) => ({ shown: left, kept: [left] })) : { shown: one, kept };
  });
  const kept = won.flatMap((one) => one.kept);
  changeItems(player, kept, 1);
  for (const { id, count } of kept) player.world.events.emit('gained', player, id, count);
  return won.map(({ shown }) => itemVO(shown));
}

/**
 * Gives spent goods back to a player, for example when a partner is reset. Contests that score spent items then don't
 * score the same items again.
 */
export function refund(player: Player, goods: readonly Goods[]): MessageBody<CmdItemVO>[] {
  for (const { id, count } of goods) player.world.events.emit('refunded', player, id, count);
  return grant(player, goods);
}

/** Sends unclaimed rewards to a player by in-game mail. `title` names their origin, such as an activity. */
export function mailGoods(player: Player, title: string, goods: readonly Goods[]): void {
  if (goods.length > 0) player.world.events.emit('owed', player, title, mergeGoods(goods));
}

function changeItems(player: Player, goods: readonly Goods[], sign: 1 | -1): void {
  const { items } = player.record;
  for (const { id, count } of goods) items[id] = ownedCount(player, id) + sign * count;
  const changed = [...new Map(goods.map((one) => [one.id, { ...one, count: ownedCount(player, one.id) }])).values()];
  if (changed.length > 0) player.tell(CmdCode.ItemBc, { itemList: changed.map(itemVO) });
}

/** Converts goods to the format that messages to the client use. */
export const itemVO = ({ id, count }: Goods): MessageBody<CmdItemVO> => ({
  itemRefId: id,
  count,
  itemType: items.get(id)?.type ?? CmdItemType.item,
});

export const items = loadRows(itemRef);
const groupRows = loadRows(rewardGroupRef);

/** Type of reward entries that draw random goods from a reward group: "2_groupId_count". */
const GROUP = 2;

/** Parses a cost or reward text: "type_id_count,…". Draws goods at random if an entry names a reward group. */
export function resolveGoods(text: string, times = 1): Goods[] {
  return text
    .split(',')
    .filter(Boolean)
    .flatMap((part) => {
      const [type = 1, id = 0, count = 0] = part.split('_').map(Number);
      if (type !== GROUP) return { id, count: count * times };
      const group = groupRows.filter(({ rewardGroupId }) => rewardGroupId === id);
      return draw(group, count * times).map(({ itemId, amount }) => ({ id: itemId, count: amount }));
    });
}
