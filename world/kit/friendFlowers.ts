import { PenaltyType } from '#features/contests/spokesman/SpokesmanRules';
import { hasPenalty } from '#features/contests/spokesman/world/powers';
import { CHARM_POINTS, parseFlowerEffect } from '#features/people/friend/FlowerRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdFriendFlowerInfoVO, CmdFriendReceiveFlowerBC, CmdOtherPlayerInfo } from '#protocol/net';
import { HOUR } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { defineServerState } from './defineState';
import { friendshipOf, requireNotBlocked } from './friends';
import { grant, items, ownedCount } from './goods';
import { publicProfile } from './people';
import { defineReaction } from './reactions';
import { recordAction } from './recordAction';

interface Bouquet {
  readonly from: number;
  readonly to: number;
  readonly item: number;
  readonly count: number;
  readonly time: number;
}

/**
 * Flowers that players of the server gave to friends. `log` contains the latest gifts. `sums` counts all flowers by
 * kind for each pair of players, with the key "from_to" (player ids).
 */
const flowerGifts = defineServerState('friendFlowers', () => ({
  log: [] as Bouquet[],
  sums: {} as Record<string, Record<number, number>>,
}));
const MAX_LOGGED_GIFTS = 500;
/** Maximum number of flowers that a bot gives in return. */
const MAX_RETURNED_FLOWERS = 10;

/** Charm points that a player has from flowers. Bots also get points for their level and social rank. */
export const charmOf = (player: Player): number =>
  ownedCount(player, CHARM_POINTS) + (player.isNeighbour ? 12 * player.record.level * player.record.identityRefId : 0);

const returnFlowers = defineReaction(
  'flowerThanks',
  (neighbour, { to, item, count }: Pick<Bouquet, 'to' | 'item' | 'count'>) => {
    const friend = neighbour.world.players.get(to);
    if (friend && friendshipOf(neighbour, friend))
      deliver(neighbour, friend, item, Math.min(count, MAX_RETURNED_FLOWERS));
  },
);

/** Gives flowers to a friend. The caller must deduct the cost. A bot gives some flowers in return within an hour. */
export function giveFlowers(from: Player, to: Player, item: number, count: number): void {
  if (!friendshipOf(from, to)) throw new Refusal('成为好友后才能送花');
  requireNotBlocked(from, to);
  if (hasPenalty(from, PenaltyType.restriction)) throw new Refusal('代言人请你先别送花');
  deliver(from, to, item, count);
  recordAction(from, 'flower', count);
  returnFlowers(to, { to: from.id, item, count }, (HOUR * (1 + (to.id % 5))) / 6);
}

function deliver(from: Player, to: Player, item: number, count: number): void {
  const bond = friendshipOf(from, to)!;
  const [friendship, charm] = parseFlowerEffect(items.get(item)!.effectValue);
  bond.value += friendship * count;
  grant(to, [{ id: CHARM_POINTS, count: charm * count }]);
  const own = flowerGifts(from);
  const bouquet = { from: from.id, to: to.id, item, count, time: from.world.clock.now() };
  own.log = [...own.log, bouquet].slice(-MAX_LOGGED_GIFTS);
  const sums = (own.sums[`${from.id}_${to.id}`] ??= {});
  sums[item] = (sums[item] ?? 0) + count;
  for (const [one, other] of [
    [from, to],
    [to, from],
  ] as const) {
    one.tell(CmdCode.FriendValueBc, { playerId: other.id, friendValue: bond.value });
    one.tell(CmdCode.FriendReceiveFlowerBc, flowerGiftMessage(bouquet, other));
  }
}

const flowerGiftMessage = (
  { from, to, item, count, time }: Bouquet,
  other: Player,
): MessageBody<CmdFriendReceiveFlowerBC> => ({
  otherPlayerInfo: infoOf(other),
  senderId: from,
  receiverId: to,
  flowerRefId: item,
  count,
  sendTime: time,
});

function infoOf(player: Player): MessageBody<CmdOtherPlayerInfo> {
  const { playerId, nickname, playerPersonality } = publicProfile(player);
  return { playerId, nickname, playerPersonality };
}

/** All flowers that the player gave and received: totals by friend, and the latest gifts. */
export function flowerHistory(player: Player) {
  const { log, sums } = flowerGifts(player);
  const { players } = player.world;
  const logged = (mine: 'from' | 'to', theirs: 'from' | 'to') =>
    log.flatMap((bouquet) => {
      const other = bouquet[mine] === player.id && players.get(bouquet[theirs]);
      return other ? flowerGiftMessage(bouquet, other) : [];
    });
  const summed = (place: 0 | 1): MessageBody<CmdFriendFlowerInfoVO>[] =>
    Object.entries(sums).flatMap(([pair, counts]) => {
      const ids = pair.split('_').map(Number);
      const other = ids[place] === player.id && players.get(ids[1 - place]!);
      if (!other) return [];
      const countInfo = Object.entries(counts).map(([kind, count]) => ({ flowerRefId: Number(kind), count }));
      return { playerInfo: infoOf(other), countInfo };
    });
  return {
    sendFlowerInfo: summed(0),
    getFlowerInfo: summed(1),
    sendFlowerLog: logged('from', 'to'),
    getFlowerLog: logged('to', 'from'),
  };
}
