import { bloomingEffects, flowerWiltTime, replaceFlower } from '#features/business/building/FlowerRules';
import { buildingFlowerConfigRef, buildingFlowerRef } from '#features/business/building/tables';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingFlowerVO, CmdFlowerAddVO, CmdPlayerPersonality } from '#protocol/net';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { resetDaily } from './resetDaily';
import { loadRows } from './tables';

export const flowerRows = loadRows(buildingFlowerRef);
const rooms = loadRows(buildingFlowerConfigRef);
const flowerOf = (kind: number) => flowerRows.get(kind);
const roomIn = (shop: number): number => rooms.get(shop)?.recLimit ?? 0;

export interface FlowerGift {
  /** Id of the player who gave the flower. */
  readonly playerId: number;
  readonly playerName: string;
  readonly playerPersonality: MessageBody<CmdPlayerPersonality>[];
  readonly buildingId: number;
  readonly flowerRefId: number;
  readonly count: number;
  readonly sendTime: number;
}

/** Number of flowers by kind. */
type Counts = Record<number, number>;

interface Garden {
  /** Latest flower from each player who gave one. */
  latest: FlowerGift[];
  readonly shops: Record<number, FlowerGift[]>;
  /** Flowers that the player has ever got and given: numbers by the other player's id and the kind of flower. */
  readonly got: Record<number, Counts>;
  readonly given: Record<number, Counts>;
  /** Kind of flower that the player has given today, by the receiver's id. */
  today: { day: number; to: Record<number, number> };
}

const garden = definePlayerState<Garden>('flowers', () => ({
  latest: [],
  shops: {},
  got: {},
  given: {},
  today: { day: 0, to: {} },
}));

/** Kinds of shop flowers that the player has given today, by the receiver's id. */
export const flowersGivenToday = (player: Player): Record<number, number> =>
  resetDaily(garden(player).today, player.world, { to: {} }).to;

const bloomingIn = (player: Player, shop: number): FlowerGift[] =>
  (garden(player).shops[shop] ?? []).filter((flower) => flowerWiltTime(flower, flowerOf) > player.world.clock.now());

/** Latest flower from each player who gave one. */
export const latestFlowers = (player: Player): readonly FlowerGift[] => garden(player).latest;

export const hasRoomForFlower = (player: Player, shop: number): boolean =>
  bloomingIn(player, shop).length < roomIn(shop);

/** Income bonus from the flowers in a shop, in ten-thousandths. */
export const flowerIncomeBonus = (player: Player, shop: number): number =>
  bloomingEffects(garden(player).shops[shop] ?? [], flowerOf, roomIn(shop), player.world.clock.now()).reduce(
    (sum, effect) => sum + effect,
    0,
  );

/** Puts a flower into a shop of `receiver`, and counts the gift for both players. */
export function addShopFlower(giver: Player, receiver: Player, flower: FlowerGift): void {
  const { flowerRefId, buildingId } = flower;
  const own = garden(receiver);
  own.latest = replaceFlower(own.latest, flower);
  own.shops[buildingId] = replaceFlower(bloomingIn(receiver, buildingId), flower);
  for (const counts of [(own.got[giver.id] ??= {}), (garden(giver).given[receiver.id] ??= {})]) {
    counts[flowerRefId] = (counts[flowerRefId] ?? 0) + 1;
  }
}

/** Flowers in bloom, by shop. Wilted flowers are left out, because the client would count them as well. */
export const flowersByShop = (player: Player): MessageBody<CmdFlowerAddVO>[] =>
  Object.keys(garden(player).shops).map((shop) => ({
    buildingId: Number(shop),
    effectRecord: bloomingIn(player, Number(shop)),
  }));

/** Flowers in the player's shops, and all shop flowers that the player gave or received. */
export function flowerInfo(player: Player): MessageBody<CmdBuildingFlowerVO> {
  const { latest, got, given } = garden(player);
  const today = flowersGivenToday(player);
  const kinds: Counts = {};
  for (const kind of Object.values(today)) kinds[kind] = (kinds[kind] ?? 0) + 1;
  return {
    send: recordsOf(kinds),
    sendPlayers: Object.keys(today).map(Number),
    record: latest,
    effectInfo: flowersByShop(player),
    allSend: totalsOf(given),
    allGet: totalsOf(got),
  };
}

const recordsOf = (counts: Counts) =>
  Object.entries(counts).map(([kind, count]) => ({ flowerRefId: Number(kind), count }));
const totalsOf = (totals: Record<number, Counts>) =>
  Object.entries(totals).map(([playerId, counts]) => ({ playerId: Number(playerId), records: recordsOf(counts) }));
