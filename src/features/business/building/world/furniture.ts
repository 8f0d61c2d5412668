import { parseUnlockLevel } from '#features/business/industry/IndustryRules';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { defineRankingBoard } from '#world/kit/ranks';
import { pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { shopUnlockLevel, sumFurnitureIncome } from '../BuildingRules';
import { buildingFurnitureRef, buildingFurnitureSlotRef, buildingRef } from '../tables';

const pieces = loadRows(buildingFurnitureRef);
const slots = loadRows(buildingFurnitureSlotRef);

interface Furniture {
  /** Time of purchase in milliseconds, by furniture id. */
  readonly owned: Record<number, number>;
  /** Furniture id by slot. */
  readonly placed: Record<number, number>;
}

const furniture = definePlayerState<Furniture>('furniture', () => ({ owned: {}, placed: {} }), botFurniture);

/** Furniture that is available at the player's level, in the order of the table. */
const piecesFor = ({ record }: Player) =>
  pieces.filter(({ slotId, playerLevel }) => {
    const shop = slots.get(slotId)?.buildingRefId ?? 0;
    return shopUnlockLevel(shop) < record.level && playerLevel <= record.level;
  });

/** Creates a bot's initial furniture: a random number of pieces for each slot, of which the last is placed. */
function botFurniture(player: Player): Furniture {
  const own: Furniture = { owned: {}, placed: {} };
  const { openTime } = player.world.store.data;
  const random = createSeededRandom(openTime, 'furniture', player.id);
  const offers = piecesFor(player);
  for (const { refId: slot } of slots) {
    const choice = offers.filter(({ slotId }) => slotId === slot);
    for (const { refId } of choice.slice(0, 1 + Math.floor(random() * choice.length))) {
      own.owned[refId] = openTime;
      own.placed[slot] = refId;
    }
  }
  return own;
}

defineBotHabit('furniture', DAY, (neighbour, _, random) => {
  const { owned, placed } = furniture(neighbour);
  const offers = piecesFor(neighbour).filter(
    ({ refId, preRefId }) => !owned[refId] && (!preRefId || owned[preRefId] !== undefined),
  );
  const piece = pickRandom(offers, random);
  if (!piece) return;
  owned[piece.refId] = neighbour.world.clock.now();
  placed[piece.slotId] = piece.refId;
});

const shopOf = (slot: number): number | undefined => slots.get(slot)?.buildingRefId;
const piecesIn = new Map(
  loadRows(buildingRef).map(({ refId }) => [refId, pieces.filter(({ slotId }) => shopOf(slotId) === refId)]),
);

/** Money per minute that the furniture adds to a shop. */
export function furnitureIncome(player: Player, shop: number): number {
  const { owned } = furniture(player);
  return sumFurnitureIncome(piecesIn.get(shop)?.filter(({ refId }) => refId in owned) ?? [], () => shop, shop);
}

for (const { refId, rankType } of loadRows(buildingRef))
  defineRankingBoard(rankType, (player) => furnitureIncome(player, refId));

/** Places free furniture in each empty slot that the shop's level unlocks: the first piece in the table. */
export function furnishShop(player: Player, shop: number, level: number): void {
  const { owned, placed } = furniture(player);
  const now = player.world.clock.now();
  for (const { refId: slot, buildingRefId, condition } of slots) {
    if (buildingRefId !== shop || placed[slot] || parseUnlockLevel(condition) > level) continue;
    const first = pieces.find(({ slotId }) => slotId === slot);
    if (!first) continue;
    owned[first.refId] ??= now;
    placed[slot] = first.refId;
    player.tell(CmdCode.BuildingFurnitureUnlockBc, { refId: first.refId });
    player.tell(CmdCode.BuildingFurnitureSlotUnlockBc, { refId: slot, furnitureRefId: first.refId });
  }
}

pastActionCounts.set('furniture', (player, only) => {
  const { owned } = furniture(player);
  return only ? Number(only in owned) : Object.keys(owned).length;
});

/** Data for the client about a player's furniture: the owned pieces, and the piece in each slot. */
export function furnitureInfo(player: Player) {
  const { owned, placed } = furniture(player);
  return {
    furnitures: Object.entries(owned).map(([refId, activeTime]) => ({ refId: Number(refId), activeTime })),
    slotInfo: Object.entries(placed).map(([id, piece]) => ({ furnitureSlotId: Number(id), furnitureRefId: piece })),
  };
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingFurnitureUnlock]: (player, { refId }) => {
    const { owned } = furniture(player);
    const piece = pieces.get(refId);
    if (!piece || owned[refId]) throw new Refusal('这件家具现在不能买');
    if (piece.preRefId && !owned[piece.preRefId]) throw new Refusal('要先买下前一件');
    if (player.record.level < piece.playerLevel) throw new Refusal('等级不够');
    deduct(player, resolveGoods(piece.cost));
    owned[refId] = player.world.clock.now();
    recordAction(player, 'furniture', 1, refId);
    return { refId };
  },
  [CmdCode.BuildingFurnitureSet]: (player, { slotRefId, furnitureRefId }) => {
    const { owned, placed } = furniture(player);
    if (!owned[furnitureRefId] || pieces.get(furnitureRefId)?.slotId !== slotRefId) throw new Refusal('放不下');
    placed[slotRefId] = furnitureRefId;
    return { slotRefId, furnitureRefId };
  },
};
