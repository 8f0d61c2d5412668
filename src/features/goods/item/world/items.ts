import { itemComposeRef, itemRewardRef } from '#data/ref/tables/tables';
import { addFreeWorkers, countIncomeAsEarned } from '#features/business/building/world/buildings';
import { addOwnerEvents } from '#features/business/building/world/matters';
import { constructWithMaterial } from '#features/guilds/guild/world/guildWork';
import { usePointItem } from '#features/outfitEvents/clothingActivityMoonCloud/world/pointEvents';
import { codeGiftVO, validCodeGifts } from '#features/packs/cdk/world/codeGifts';
import { trainPartner } from '#features/partners/talent/world/talent';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { type Handlers, REFUSAL_CODE, Refusal } from '#world/handlers';
import { giveFlowers } from '#world/kit/friendFlowers';
import {
  DIAMONDS,
  deduct,
  type Goods,
  grant,
  items,
  itemVO,
  MONEY,
  mergeGoods,
  ownedCount,
  resolveGoods,
} from '#world/kit/goods';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const FIRST_PURSE = { [MONEY]: 2_000, [DIAMONDS]: 100, 200011: 3, 200301: 1, 200304: 2, 200306: 5 };

const recipes = loadRows(itemComposeRef);
const choices = loadRows(itemRewardRef);

interface Use {
  readonly player: Player;
  readonly id: number;
  readonly count: number;
  readonly value: string;
  readonly extra: string;
}

/** Effects of items by `effectType`. Each returns the goods that the player receives. */
const effects: Readonly<Record<number, (use: Use) => Goods[]>> = {
  // Income of all shops for `value` minutes per item
  1: ({ player, count, value }) => [countIncomeAsEarned(player, Number(value) * count)],
  // Box with rewards
  2: ({ count, value }) => resolveGoods(value, count),
  // Workers for the shops
  3({ player, count, value }) {
    addFreeWorkers(player, count * Number(value));
    return [];
  },
  // Construction materials for the guild
  4: ({ player, count, value }) => constructWithMaterial(player, value, count),
  // Gift with a choice: the client sends the id of the chosen reward as "{id:3}"
  5({ id, count, extra }) {
    const chosen = Number(/\d+/.exec(extra)?.[0]);
    const choice = choices.get(chosen);
    if (choice?.itemRefId !== id) throw new Refusal('请先选一样');
    return [{ id: choice.rewardId, count: choice.max * count }];
  },
  // Training of a partner, whose id the client sends as "{id:101}"
  7({ player, id, count, extra }) {
    trainPartner(player, id, count, Number(/\d+/.exec(extra)?.[0]));
    return [];
  },
  // Additional street events for the player to handle
  9({ player, count }) {
    addOwnerEvents(player, count);
    return [];
  },
  // Points in an outfit activity
  10({ player, id, count }) {
    if (!usePointItem(player, id, count)) throw new Refusal('活动期间才能使用');
    return [];
  },
};

/**
 * Uses an item whose effect isn't in `effects`. Flowers are given to the friend whose id the client sends as "{id:7}".
 * Other items are exchanged for the item in `value`: "100021_30" means 30 of item 100021.
 */
function defaultEffect({ player, id, value, count, extra }: Use): Goods[] {
  if (items.get(id)?.type === CmdItemType.friendFlower) {
    giveFlowers(player, requirePlayer(player.world, Number(/\d+/.exec(extra)?.[0])), id, count);
    return [];
  }
  const [, other, amount] = /^(\d+)_(\d+)$/.exec(value) ?? [];
  if (!other) throw new Refusal('这件物品不能直接使用');
  return [{ id: Number(other), count: Number(amount) * count }];
}

/** Returns a requested count as a number. Refuses anything but whole numbers from 1 to 1,000,000. */
function requireValidCount(count: number | bigint): number {
  const value = Number(count);
  if (!Number.isSafeInteger(value) || value < 1 || value > 1e6) throw new Refusal('数量不对');
  return value;
}

/** Exchanges the player's items for the goods in each item's `price`. Refuses the last copy of a garment. */
function trade(player: Player, given: readonly Goods[]): { reward: MessageBody<CmdItemVO>[] } {
  const isLast = ({ id, count }: Goods): boolean =>
    items.get(id)?.type === CmdItemType.clothing && count >= ownedCount(player, id);
  if (mergeGoods(given).some(isLast)) throw new Refusal('最后一件要留着自己穿');
  const reward = given.flatMap(({ id, count }) => {
    const yields = resolveGoods(items.get(id)?.price ?? '', requireValidCount(count));
    if (yields.length === 0) throw new Refusal('这件物品换不了什么');
    return yields;
  });
  deduct(player, given);
  return { reward: grant(player, reward) };
}

export const requestHandlers: Handlers = {
  [CmdCode.ItemList]: (player) => ({
    item: [
      ...Object.entries(player.record.items).map(([id, count]) => itemVO({ id: Number(id), count })),
      ...validCodeGifts(player).map(codeGiftVO),
    ],
  }),
  [CmdCode.ItemUse]: (player, { itemRefId: id, useCount, extParams: extra }) => {
    const count = requireValidCount(useCount);
    const { effectType = 0, effectValue = '' } = items.get(id) ?? {};
    if (ownedCount(player, id) < count) throw new Refusal('数量不够', REFUSAL_CODE.notEnough);
    const reward = (effects[effectType] ?? defaultEffect)({ player, id, count, value: effectValue, extra });
    deduct(player, [{ id, count }]);
    const won = grant(player, reward);
    recordAction(player, 'useItem', count, id);
    return { itemRefId: id, reward: won };
  },
  [CmdCode.ItemSale]: (player, { itemRefId: id, saleCount }) => trade(player, [{ id, count: Number(saleCount) }]),
  [CmdCode.ItemSplit]: (player, { split }) =>
    trade(
      player,
      split.map(({ refId: id, count }) => ({ id, count: Number(count) })),
    ),
  [CmdCode.ItemCompound]: (player, { refId, count: times }) => {
    const recipe = recipes.get(refId);
    if (!recipe) throw new Refusal('没有这张配方');
    const count = requireValidCount(times);
    deduct(player, resolveGoods(recipe.consumeGoods, count));
    return { reward: grant(player, resolveGoods(recipe.targetGoods, count)) };
  },
  [CmdCode.ItemTarget]: (player, { refId: id }) => ({ item: itemVO({ id, count: ownedCount(player, id) }) }),
};

export function start(world: World): void {
  world.events.on('created', ({ record }) => Object.assign(record.items, FIRST_PURSE));
}
