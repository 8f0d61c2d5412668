import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { addShopFlower, type FlowerGift, flowerRows, flowersGivenToday, hasRoomForFlower } from '#world/kit/flowers';
import { blockedPlayersOf, requireNotBlocked } from '#world/kit/friends';
import { deduct } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { publicProfile, REGULAR_BOTS_PER_SERVER, requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import type { Player } from '#world/Player';
import { isFlowerFree } from '../FlowerRules';
import { openShopIds } from './buildings';

/** Number of bots that give flowers to every player. */
const FRIENDS = 3;

const [rose] = flowerRows;

function give(giver: Player, receiver: Player, buildingId: number, kind: number): FlowerGift {
  const { nickname, playerPersonality = [] } = publicProfile(giver);
  const record: FlowerGift = {
    playerId: giver.id,
    playerName: nickname ?? '',
    playerPersonality,
    buildingId,
    flowerRefId: kind,
    count: 1,
    sendTime: giver.world.clock.now(),
  };
  addShopFlower(giver, receiver, record);
  receiver.tell(CmdCode.BuildingFlowerSendBc, { record });
  return record;
}

/** Every half hour, a bot gives each player a rose if a shop has room for it. `FRIENDS` bots take turns. */
defineBotHabit('rose', FRIENDS * 30 * MINUTE, (neighbour, players) => {
  if (neighbour.id % (REGULAR_BOTS_PER_SERVER / FRIENDS) !== 0) return;
  for (const player of players) {
    const shop = openShopIds(player).find((id) => hasRoomForFlower(player, id));
    if (shop && !blockedPlayersOf(player).includes(neighbour)) give(neighbour, player, shop, rose!.itemRefId);
  }
});

export const requestHandlers: Handlers = {
  [CmdCode.BuildingFlowerSend]: (player, { playerId, buildingId, flowerId, count }) => {
    const receiver = requirePlayer(player.world, playerId);
    const today = flowersGivenToday(player);
    const given = Object.keys(today).length;
    const { dailyFree, sendLimit } = rose!;
    if (receiver === player || !flowerRows.get(flowerId) || count !== 1) throw new Refusal('这朵花送不出去');
    requireNotBlocked(player, receiver);
    if (today[playerId]) throw new Refusal('今天已经给她送过花了');
    if (sendLimit > 0 && given >= sendLimit) throw new Refusal('今天送出的花够多了，明天再来吧');
    if (!openShopIds(receiver).includes(buildingId)) throw new Refusal('这间铺子还没有开张');
    if (!isFlowerFree(flowerId, rose!.itemRefId, given, dailyFree)) deduct(player, [{ id: flowerId, count }]);
    today[playerId] = flowerId;
    recordAction(player, 'flower');
    return { record: give(player, receiver, buildingId, flowerId) };
  },
};
