import { activityCopyPriceRef } from '#data/ref/tables/tables';
import { buyerConditions } from '#features/goods/shop/ShopRules';
import { shopItemRef } from '#features/goods/shop/tables';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdCustomizeInfo, CmdRankType, type CmdSuitInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { BASE_CLOTHES, botOutfit, clothingRows, outfitById, suitRows } from '#world/kit/clothes';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, items, ownedCount, resolveGoods, rewardHandlers } from '#world/kit/goods';
import { requireOwnedOutfit, requireWearable } from '#world/kit/judge';
import { requirePlayer } from '#world/kit/people';
import { defineRankingBoard } from '#world/kit/ranks';
import { exhaustedActions, pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const prices = loadRows(activityCopyPriceRef).filter(({ type }) => type === 1);

const FREE_PLANS = constantNumber('CLOTHING_INDEX_DEFAULT_UNLOCKED');
const MAX_PLANS = constantNumber('CLOTHING_INDEX_COUNT_LIMIT');
const SUIT_ITEM_TYPE = 101;
const MAX_SAVED = 20;

interface Plan {
  name: string;
  clothes: readonly number[];
}

interface Saved {
  readonly uniqueId: number;
  readonly playerName: string;
  readonly clothingRefIds: readonly number[];
}

interface Dress {
  plans: Plan[];
  /** Position of the outfit that other players see, in the player's list of saved outfits. Starts at 1. */
  favourite: number;
  /** New pieces that the player hasn't viewed yet. */
  news: number[];
  /** Ids of the suits whose reward the player has claimed. */
  rewarded: number[];
  saved: Saved[];
  last: number;
}

const newPlan = (index: number, clothes: readonly number[] = []): Plan => ({ name: `方案${index}`, clothes });

const dress = definePlayerState<Dress>('dress', () => ({
  plans: Array.from({ length: FREE_PLANS }, (_, i) => newPlan(i + 1, i === 0 ? BASE_CLOTHES : [])),
  favourite: 1,
  news: [],
  rewarded: [],
  saved: [],
  last: 0,
}));

/** Saved outfits of a player. Those of bots are generated, since bots own no clothes. */
const plansOf = (player: Player): readonly Plan[] =>
  player.isNeighbour
    ? Array.from({ length: FREE_PLANS }, (_, i) => (i > player.id % FREE_PLANS ? newPlan(i + 1) : botOutfit(player, i)))
    : dress(player).plans;

const planVO = ({ name, clothes }: Plan, position: number): MessageBody<CmdCustomizeInfo> => ({
  index: position + 1,
  name,
  look: { clothingRefId: [...clothes] },
});

function requirePlan(player: Player, index: number): Plan {
  const plan = dress(player).plans[index - 1];
  if (!plan) throw new Refusal('这个方案还没有开启');
  return plan;
}

const ownedClothes = (player: Player): number[] =>
  clothingRows.flatMap(({ refId }) => (ownedCount(player, refId) > 0 ? refId : []));

/**
 * Ranks players by their number of clothes. Bots own none: their number is derived from their identity (social rank)
 * and id.
 */
defineRankingBoard(CmdRankType.clothingCount, (player) => {
  if (!player.isNeighbour) return ownedClothes(player).length;
  const fine = suitRows.filter(({ order }) => order <= Math.max(2, player.record.identityRefId));
  return BASE_CLOTHES.length + fine.flatMap(({ clothingRefIds }) => clothingRefIds).length + (player.id % 3);
});

/** Whether the player owns all pieces of a suit. */
export const hasSuit = (player: Player, suit: number): boolean =>
  suitRows.get(suit)?.clothingRefIds.every((piece) => ownedCount(player, piece) > 0) ?? false;

const suitVO = (player: Player, refId: number): MessageBody<CmdSuitInfo> => ({
  refId,
  canReward: !dress(player).rewarded.includes(refId),
});

function nameLength(name: string): number {
  return [...name].reduce((sum, letter) => sum + (letter.charCodeAt(0) > 128 ? 2 : 1), 0);
}

/** Replaces a suit item in a reward by the single pieces of the suit. */
rewardHandlers.set(SUIT_ITEM_TYPE, (_, { id, count }) => {
  const suit = suitRows.get(Number(items.get(id)!.effectValue));
  return suit?.clothingRefIds.map((piece) => ({ id: piece, count })) ?? [];
});

/** Notifies the client of a new piece, and of the suit that it completes. */
function handleNewClothes(player: Player, id: number, count: number): void {
  const piece = clothingRows.get(id);
  if (!piece || ownedCount(player, id) > count) return;
  dress(player).news.push(id);
  player.tell(CmdCode.NewClothingBc, { clothing: [id] });
  recordAction(player, 'clothes', 1, id);
  if (piece.suitRefId && hasSuit(player, piece.suitRefId)) {
    player.tell(CmdCode.ClothingSuitActiveBc, { info: [suitVO(player, piece.suitRefId)] });
  }
}

/**
 * Clothes that count in tasks to collect clothes. Excludes clothes with a purchase condition that another game feature
 * checks, such as a high rank in a contest.
 */
const clothesForSale = loadRows(shopItemRef)
  .filter(({ purchaseAuthority }) => purchaseAuthority in buyerConditions)
  .flatMap(({ item }) => resolveGoods(item))
  .flatMap(({ id }) => (clothingRows.get(id) ? id : []));
const isOwnedBy = (player: Player) => (id: number) => ownedCount(player, id) > 0;
pastActionCounts.set('clothes', (player, id) => (id ? [id] : clothesForSale).filter(isOwnedBy(player)).length);
exhaustedActions.set('clothes', (player) => clothesForSale.every(isOwnedBy(player)));

export const requestHandlers: Handlers = {
  [CmdCode.ClothingInfo]: (player) => ({ clothing: ownedClothes(player), bmgRefId: 600001 }),
  [CmdCode.ClothingLevelInfo]: (player) => ({
    levelInfo: ownedClothes(player).map((clothingRefId) => ({ clothingRefId, level: 0 })),
  }),
  [CmdCode.NewClothing]: (player) => ({ clothing: dress(player).news }),
  [CmdCode.ClickNewClothing]: (player, { clothing }) => {
    const own = dress(player);
    own.news = own.news.filter((piece) => !clothing.includes(piece));
    return {};
  },
  [CmdCode.GetPlayerClothing]: ({ world }, { playerId }) => ({
    clothingInfo: { look: { clothingRefId: [...outfitById(world, playerId)] } },
  }),
  [CmdCode.OtherPlayerModel]: ({ world }, { playerId }) => ({
    look: { clothingRefId: [...outfitById(world, playerId)] },
  }),

  [CmdCode.ClothingCustomizeInfoList]: (player) => ({
    customizeInfo: dress(player).plans.map(planVO),
    favoriteIndex: dress(player).favourite,
  }),
  [CmdCode.ClothingSaveCustomizeInfo]: (player, { index, clothingRefId }) => {
    const plan = requirePlan(player, index);
    requireOwnedOutfit(player, clothingRefId);
    plan.clothes = clothingRefId;
    recordAction(player, 'outfit');
    return { index, look: { clothingRefId } };
  },
  [CmdCode.ClothingChooseFavorite]: (player, { index }) => {
    requirePlan(player, index);
    dress(player).favourite = index;
    return { index };
  },
  [CmdCode.ClothingChangeCustomizeName]: (player, { index, name }) => {
    const length = nameLength(name.trim());
    const isFit =
      length >= constantNumber('CLOTHING_NAME_MIN_LEN') && length <= constantNumber('CLOTHING_NAME_MAX_LEN');
    if (!isFit || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
    requirePlan(player, index).name = name;
    return { index, name };
  },
  [CmdCode.ClothingUnlockIndex]: (player) => {
    const { plans } = dress(player);
    const price = prices.find(({ time }) => time === plans.length - FREE_PLANS + 1);
    if (plans.length >= MAX_PLANS || !price) throw new Refusal('没有更多方案可以开启了');
    deduct(player, resolveGoods(price.cost));
    const index = plans.push(newPlan(plans.length + 1));
    return { index, customizeInfo: planVO(plans[index - 1]!, index - 1) };
  },

  [CmdCode.ClothingSuitInfoList]: (player) => ({
    info: suitRows.filter(({ refId }) => hasSuit(player, refId)).map(({ refId }) => suitVO(player, refId)),
  }),
  [CmdCode.ClothingSuitReward]: (player, { refId }) => {
    const { rewarded } = dress(player);
    if (!hasSuit(player, refId) || rewarded.includes(refId)) throw new Refusal('没有可以领取的奖励');
    rewarded.push(refId);
    return { info: suitVO(player, refId), reward: grant(player, resolveGoods(suitRows.get(refId)!.reward)) };
  },

  [CmdCode.OtherPlayerClothingList]: (player) => ({
    infos: dress(player).saved.map((outfit) => ({ ...outfit, clothingRefIds: [...outfit.clothingRefIds] })),
  }),
  [CmdCode.OtherPlayerClothingSave]: (player, { playerId, clothingRefIds }) => {
    const own = dress(player);
    if (own.saved.length >= MAX_SAVED) throw new Refusal('收藏的搭配已经满了');
    const playerName = requirePlayer(player.world, playerId).record.nickname;
    requireWearable(clothingRefIds);
    own.saved.push({ uniqueId: ++own.last, playerName, clothingRefIds });
    return {};
  },
  [CmdCode.OtherPlayerClothingDelete]: (player, { uniqueId }) => {
    const own = dress(player);
    own.saved = own.saved.filter((outfit) => outfit.uniqueId !== Number(uniqueId));
    return { uniqueId };
  },
};

export function start(world: World): void {
  // Give the basic clothes to all players who lack them, such as new players.
  world.events.on('entered', ({ record }) => {
    for (const piece of BASE_CLOTHES) record.items[piece] ||= 1;
  });
  world.events.on('gained', handleNewClothes);
  world.events.on('card', (player, card) => {
    card.customizeInfo = plansOf(player).map(planVO);
    card.favoriteIndex = dress(player).favourite;
  });
}
