import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdFriendCountInfo } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { charmOf, flowerHistory } from '#world/kit/friendFlowers';
import {
  addFriendApplication,
  areFriends,
  befriend,
  blockedPlayersOf,
  blockPlayer,
  endFriendship,
  freeFriendSlots,
  friendApplicantsOf,
  friendshipOf,
  friendshipsOf,
  friendsOf,
  friendVO,
  hasFriendApplication,
  hasFriendGift,
  removeFriendApplication,
  requireNotBlocked,
  unblockPlayer,
} from '#world/kit/friends';
import { grant, resolveGoods } from '#world/kit/goods';
import { contactOrder, everyoneOnServer, playersOnServer, requirePlayer } from '#world/kit/people';
import { profileWithPresence } from '#world/kit/person';
import { defineReaction } from '#world/kit/reactions';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { eFriendAnswer, eFriendOperation, FriendListType } from '../FriendRules';

/** Content of the daily gift between friends: one rose. */
const GIFT = '1_200127_1';
const SUGGESTED = 8;
const FOUND = 20;
const ANSWERED_WITHIN = 50_000;
/** Bots decline one in five friend applications. The ids of the player and the bot decide which ones. */
const DECLINES_ONE_IN = 5;
/**
 * Friend applications that a player gets from bots: `AT_FIRST` on the first day, then `DAILY` more each day. Bots stop
 * when the player's friends and applicants together number `ENOUGH`.
 */
const [AT_FIRST, DAILY, ENOUGH] = [2, 1, 15];

const botApplications = definePlayerState('friendCallers', () => ({ since: 0, count: 0 }));

const answerByBot = defineReaction('friendApplication', (neighbour, { from }: { readonly from: number }) => {
  const player = requirePlayer(neighbour.world, from);
  if (!hasFriendApplication(player, neighbour)) return;
  if ((neighbour.id + player.id) % DECLINES_ONE_IN === 0 || freeFriendSlots(player) <= 0)
    removeFriendApplication(player, neighbour);
  else befriend(player, neighbour);
});

function apply(player: Player, other: Player): void {
  if (other === player || other.record.serverId !== player.record.serverId) throw new Refusal('不能加她为好友');
  if (areFriends(player, other)) throw new Refusal('你们已经是好友了');
  if (hasFriendApplication(player, other)) throw new Refusal('已经申请过了，等她答复吧');
  if (freeFriendSlots(player) <= 0) throw new Refusal('好友已满');
  if (blockedPlayersOf(player).includes(other)) throw new Refusal('她还在你的黑名单里');
  requireNotBlocked(player, other);
  addFriendApplication(player, other);
  answerByBot(other, { from: player.id }, ANSWERED_WITHIN);
}

const { accept, refuse, acceptAll } = eFriendAnswer;

function answerApplications(player: Player, type: number, playerId: number): void {
  const isForOne = type === accept || type === refuse;
  const chosen = friendApplicantsOf(player).filter(({ id }) => !isForOne || id === playerId);
  if (chosen.length === 0 && isForOne) throw new Refusal('这份申请已经处理过了');
  const isAccepted = type === accept || type === acceptAll;
  const room = freeFriendSlots(player);
  if (isAccepted && chosen.length > room)
    throw new Refusal(room > 0 ? `好友只能再添${room}位，先挑一挑吧` : '好友已满');
  if (isAccepted && isForOne && freeFriendSlots(chosen[0]!) <= 0) throw new Refusal('对方的好友已满');
  for (const one of chosen) {
    if (isAccepted && freeFriendSlots(one) > 0) befriend(player, one);
    removeFriendApplication(one, player);
  }
}

const today = ({ world }: Player): number => world.clock.dayOf();

function countsOf(player: Player): MessageBody<CmdFriendCountInfo> {
  const bonds = friendshipsOf(player);
  const day = today(player);
  return {
    rewardGiftCount: bonds.filter(({ taken }) => taken[player.id] === day).length,
    sendPointCount: bonds.filter(({ sent }) => sent[player.id] === day).length,
  };
}

/** Returns the friend with this id, or all friends if the id is 0. */
const chosenFriends = (player: Player, id: number): Player[] =>
  friendsOf(player).filter((friend) => !id || friend.id === id);

function sendGift(from: Player, to: Player): boolean {
  const bond = friendshipOf(from, to);
  if (!bond || bond.sent[from.id] === today(from)) return false;
  bond.sent[from.id] = today(from);
  to.tell(CmdCode.FriendRewardGiftBc, { playerId: from.id });
  return true;
}

const DEEDS: Readonly<Record<number, (player: Player, other: Player) => void>> = {
  [eFriendOperation.remove]: endFriendship,
  [eFriendOperation.block]: blockPlayer,
  [eFriendOperation.unblock]: unblockPlayer,
};

export const requestHandlers: Handlers = {
  [CmdCode.FriendList]: (player, { type }) => {
    const people = type === FriendListType.Black ? blockedPlayersOf(player) : friendsOf(player);
    const friend = people.map((one) => friendVO(player, one));
    return {
      type,
      friend,
      ...(type === FriendListType.Friend && { countInfo: countsOf(player), ...flowerHistory(player) }),
    };
  },
  [CmdCode.FriendApplyList]: (player) => ({ list: friendApplicantsOf(player).map(profileWithPresence) }),
  [CmdCode.FriendRecommendList]: (player) => {
    const random = createSeededRandom(player.id, player.world.clock.now());
    const known = [player, ...friendsOf(player), ...blockedPlayersOf(player)];
    const near = everyoneOnServer(player.world, player.record.serverId)
      .filter((one) => !known.includes(one) && !hasFriendApplication(player, one))
      .map((one) => ({ one, far: Math.abs(one.record.level - player.record.level) + 6 * random() }))
      .sort((a, b) => contactOrder(a.one) - contactOrder(b.one) || a.far - b.far);
    return {
      list: near.slice(0, SUGGESTED).map(({ one }) => ({ baseInfo: profileWithPresence(one), hadApplied: false })),
    };
  },
  [CmdCode.FriendFind]: (player, { search }) => ({
    list: everyoneOnServer(player.world, player.record.serverId)
      .filter((one) => one !== player && search && (one.record.nickname.includes(search) || `${one.id}` === search))
      .slice(0, FOUND)
      .map((one) => ({ baseInfo: profileWithPresence(one), hadApplied: hasFriendApplication(player, one) })),
  }),
  [CmdCode.FriendApply]: (player, { playerId }) => {
    apply(player, requirePlayer(player.world, playerId));
    return { playerId };
  },
  [CmdCode.FriendApplyOpera]: (player, { type, playerId }) => {
    answerApplications(player, type, playerId);
    return { type, playerId };
  },
  [CmdCode.FriendOpera]: (player, { type, playerId }) => {
    const deed = DEEDS[type];
    if (!deed) throw new Refusal('好友之间没有这件事');
    for (const id of playerId) deed(player, requirePlayer(player.world, id));
    return { type, playerId };
  },
  [CmdCode.FriendSendGift]: (player, { playerId }) => {
    const given = chosenFriends(player, playerId).filter((friend) => sendGift(player, friend));
    if (given.length === 0) throw new Refusal('今天的礼物已经送过了');
    return { playerId: given.map(({ id }) => id) };
  },
  [CmdCode.FriendRewardGift]: (player, { playerId }) => {
    const givers = chosenFriends(player, playerId).filter((friend) =>
      hasFriendGift(friendshipOf(player, friend)!, player, friend),
    );
    if (givers.length === 0) throw new Refusal('现在没有礼物可以领');
    for (const friend of givers) {
      const { taken, sent } = friendshipOf(player, friend)!;
      taken[player.id] = sent[friend.id]!;
    }
    return { playerId, countInfo: countsOf(player), reward: grant(player, resolveGoods(GIFT, givers.length)) };
  },
};

const unlockedPlayers = (elder: Player): Player[] =>
  playersOnServer(elder).filter((player) => isFeatureOpen(player, eOpenRefId.friend));

/** Bots send their friends a gift once a day, at an hour that depends on the bot's id. */
defineRepeatingEvent('friendGifts', { every: HOUR }, (elder) => {
  const { clock } = elder.world;
  const hour = (clock.now() - clock.startOf(clock.dayOf())) / HOUR;
  for (const player of unlockedPlayers(elder)) {
    for (const friend of friendsOf(player)) {
      if (friend.isNeighbour && hour === 7 + ((friend.id * 5) % 15)) sendGift(friend, player);
    }
  }
});

/**
 * Sends friend applications from bots to players, one at a time. The first arrives some minutes after the friend list
 * unlocks.
 */
defineRepeatingEvent('friendCallers', { every: 3 * MINUTE }, (elder) => {
  const now = elder.world.clock.now();
  for (const player of unlockedPlayers(elder)) {
    const own = botApplications(player);
    const isFirst = own.since === 0;
    if (isFirst) own.since = now;
    if (isFirst || own.count >= AT_FIRST + DAILY * Math.floor((now - own.since) / DAY)) continue;
    own.count++;
    if (friendsOf(player).length + friendApplicantsOf(player).length < ENOUGH) sendBotApplication(player);
  }
});

function sendBotApplication(player: Player): void {
  const [caller] = everyoneOnServer(player.world, player.record.serverId)
    .filter(
      (one) =>
        one.isNeighbour &&
        !areFriends(player, one) &&
        !hasFriendApplication(one, player) &&
        !blockedPlayersOf(player).includes(one),
    )
    .sort((a, b) => Math.abs(a.record.level - player.record.level) - Math.abs(b.record.level - player.record.level));
  if (caller) addFriendApplication(caller, player);
}

export function start(world: World): void {
  world.events.on('card', (player, card) => {
    card.charm = charmOf(player);
  });
}
