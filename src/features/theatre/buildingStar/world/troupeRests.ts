import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingStarRestRspMsg } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { areFriends, friendshipOf, friendsOf } from '#world/kit/friends';
import { deduct, grant, itemVO, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { addPercent, friendRestBonus, PI_LAO } from '../BuildingStarRules';
import { buildingStarRestTypeRef, buildingStarVitPriceRef } from '../tables';
import { troupe } from './troupeSeason';

const ways = loadRows(buildingStarRestTypeRef);
const prices = loadRows(buildingStarVitPriceRef);

/**
 * Companions for today's rest break: `with` is the id of the friend who rests with the player (0 = none), `asked` lists
 * the ids of invited friends.
 */
interface Company {
  day: number;
  with: number;
  asked: number[];
}

const companies = definePlayerState<Company>('troupeRest', () => ({ day: 0, with: 0, asked: [] }));
const companyOf = (player: Player): Company => resetDaily(companies(player), player.world, { with: 0, asked: [] });

/** Friend who rests with the player today; undefined if there is none or the friendship has ended. */
const companionOf = (player: Player): Player | undefined =>
  friendsOf(player).find(({ id }) => id === companyOf(player).with);

const isFree = (player: Player): boolean => isFeatureOpen(player, eOpenRefId.BuildingStar) && !companionOf(player);

/** Friends who have invited the player to rest together and still have no companion. */
const invitersOf = (player: Player): Player[] =>
  friendsOf(player).filter((friend) => !companionOf(friend) && companyOf(friend).asked.includes(player.id));

function invite(player: Player, friend: Player): void {
  if (!areFriends(player, friend)) throw new Refusal('你们还不是好友');
  if (!isFree(player)) throw new Refusal('今天已经有人陪你了');
  if (!isFree(friend)) throw new Refusal('她今天没有空');
  const { asked } = companyOf(player);
  if (asked.includes(friend.id)) throw new Refusal('已经邀请过了，等她答复吧');
  asked.push(friend.id);
  friend.tell(CmdCode.BuildingStarRestInviteBc, { playerId: player.id });
  accept(friend, player.id, MINUTE);
}

const accept = defineReaction('restTogether', (friend, inviter: number) => {
  const player = requirePlayer(friend.world, inviter);
  if (invitersOf(friend).includes(player) && isFree(friend)) makeCompanions(player, friend);
});

/** Makes two players companions for today's rest breaks, and notifies the player who sent the invitation. */
function makeCompanions(inviter: Player, guest: Player): void {
  for (const [one, other] of [
    [inviter, guest],
    [guest, inviter],
  ] as const)
    Object.assign(companyOf(one), { with: other.id, asked: [] });
  inviter.tell(CmdCode.BuildingStarRestInviteResultBc, { coopPlayer: publicProfile(guest), playerId: guest.id });
}

/** Lets the player rest: raises mood or enthusiasm, or reduces fatigue. Resting with a friend has more effect. */
function rest(player: Player, refId: number): MessageBody<CmdBuildingStarRestRspMsg> {
  const way = ways.get(refId);
  if (!way) throw new Refusal('没有这样的歇法');
  const [{ id, count } = { id: 0, count: 0 }] = resolveGoods(way.baseReward);
  if (id === PI_LAO && ownedCount(player, PI_LAO) === 0) throw new Refusal('现在一点也不累');
  const friend = companionOf(player);
  const bond = friend && friendshipOf(player, friend);
  const bonus = bond && friendRestBonus(way.type, bond.value);
  const effect = addPercent(count, bonus?.effect ?? 0);
  const goods = { id, count: id === PI_LAO ? Math.min(effect, ownedCount(player, id)) : effect };
  deduct(player, resolveGoods(way.vitCost));
  if (id === PI_LAO) deduct(player, [goods]);
  else grant(player, [goods]);
  recordAction(player, 'troupeRest');
  return { refId, reward: [itemVO(goods)] };
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarRestInfo]: (player) => {
    const guest = companionOf(player);
    return {
      ...(guest && { coopPlayer: publicProfile(guest) }),
      invites: companyOf(player).asked,
      receives: invitersOf(player).map(({ id }) => id),
      selectList: friendsOf(player).filter(isFree).map(publicProfile),
    };
  },
  [CmdCode.BuildingStarRest]: troupe.play((player, { refId }) => rest(player, refId)),
  [CmdCode.BuildingStarRestInvite]: troupe.play((player, { playerId }) => {
    invite(player, requirePlayer(player.world, playerId));
    return { playerId };
  }),
  [CmdCode.BuildingStarRestInviteRevoke]: (player, { playerId }) => {
    const company = companyOf(player);
    company.asked = company.asked.filter((id) => id !== playerId);
    return { playerId };
  },
  [CmdCode.BuildingStarRestDealWithInvite]: troupe.play((player, { playerId }) => {
    const friend = requirePlayer(player.world, playerId);
    if (!isFree(player)) throw new Refusal('今天已经有人陪你了');
    if (!invitersOf(player).includes(friend)) throw new Refusal('这份邀请已经过期了');
    makeCompanions(friend, player);
    return { coopPlayer: publicProfile(friend) };
  }),
  [CmdCode.BuildingStarBuyVit]: troupe.play((player, _, { own }) => {
    const row = prices.get(own.boughtStamina + 1);
    if (!row) throw new Refusal('本季的购买次数用完了');
    deduct(player, resolveGoods(row.price));
    grant(player, resolveGoods(row.reward));
    return { buyVitTimes: ++own.boughtStamina };
  }),
};

/** Each bot invites a player to rest together once a day, if they are friends and neither has a companion yet. */
defineBotHabit('restInvitation', DAY, (neighbour, players) => {
  const tired = players.find(
    (player) => areFriends(player, neighbour) && isFree(player) && troupe.runs(player)[0]?.isOngoing,
  );
  if (tired && isFree(neighbour) && !companyOf(neighbour).asked.includes(tired.id)) invite(neighbour, tired);
});
