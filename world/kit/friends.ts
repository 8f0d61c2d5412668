import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdFriendInfoVO } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { constantNumber } from './constants';
import { defineServerState } from './defineState';
import { profileWithPresence } from './person';

/** Friendship of two players, or of a player and a bot. */
interface Bond {
  readonly friends: readonly [number, number];
  /**
   * Whether the friendship has ended. Its data is kept, so that players can't send a second gift on the same day by
   * becoming friends again.
   */
  isOver?: boolean;
  value: number;
  /** `sent`: day on which each player last sent a gift. `taken`: day on which the last collected gift was sent. */
  readonly sent: Record<number, number>;
  readonly taken: Record<number, number>;
}

interface Application {
  readonly from: number;
  readonly to: number;
}

interface Circle {
  readonly bonds: Bond[];
  applications: Application[];
  readonly black: Record<number, number[]>;
}

const MAX_FRIENDS = constantNumber('FRIEND_MAX_SIZE');

const circle = defineServerState<Circle>('friends', () => ({ bonds: [], applications: [], black: {} }));

export const friendshipsOf = (player: Player): Bond[] =>
  circle(player).bonds.filter(({ friends, isOver }) => !isOver && friends.includes(player.id));

const everBetween = (a: Player, b: Player): Bond | undefined =>
  circle(a).bonds.find(({ friends }) => friends.includes(a.id) && friends.includes(b.id) && a !== b);

/** Friendship of two players; undefined if they aren't friends now. */
export function friendshipOf(a: Player, b: Player): Bond | undefined {
  const bond = everBetween(a, b);
  return bond?.isOver ? undefined : bond;
}

export const areFriends = (a: Player, b: Player): boolean => friendshipOf(a, b) !== undefined;

export function friendsOf(player: Player): Player[] {
  return friendshipsOf(player).flatMap(({ friends }) => {
    const friend = player.world.players.get(friends.find((id) => id !== player.id)!);
    return friend ? [friend] : [];
  });
}

export const freeFriendSlots = (player: Player): number => MAX_FRIENDS - friendshipsOf(player).length;

/** Makes two players friends, notifies both, and removes friend applications between them. */
export function befriend(a: Player, b: Player): void {
  if (areFriends(a, b)) return;
  const old = everBetween(a, b);
  if (old) old.isOver = false;
  else circle(a).bonds.push({ friends: [a.id, b.id], value: 0, sent: {}, taken: {} });
  removeFriendApplication(a, b);
  removeFriendApplication(b, a);
  a.tell(CmdCode.FriendBecomeBc, { friend: friendVO(a, b) });
  b.tell(CmdCode.FriendBecomeBc, { friend: friendVO(b, a) });
}

/** Ends a friendship, if there is one. Only notifies `friend`, not `player`. */
export function endFriendship(player: Player, friend: Player): void {
  const bond = friendshipOf(player, friend);
  if (!bond) return;
  Object.assign(bond, { isOver: true, value: 0 });
  friend.tell(CmdCode.FriendDeleteBc, { playerId: player.id });
}

/** Creates the entry for `friend` in the player's friend list. */
export function friendVO(player: Player, friend: Player): MessageBody<CmdFriendInfoVO> {
  const bond = friendshipOf(player, friend);
  return {
    baseInfo: profileWithPresence(friend),
    canSendGift: bond !== undefined && bond.sent[player.id] !== player.world.clock.dayOf(),
    canRewardGift: bond !== undefined && hasFriendGift(bond, player, friend),
    friendValue: bond?.value ?? 0,
  };
}

/** Whether the friend has sent a gift that the player hasn't collected yet. */
export const hasFriendGift = ({ sent, taken }: Bond, player: Player, friend: Player): boolean =>
  (sent[friend.id] ?? 0) > (taken[player.id] ?? 0);

export const hasFriendApplication = (from: Player, to: Player): boolean =>
  circle(from).applications.some((one) => one.from === from.id && one.to === to.id);

export const friendApplicantsOf = (player: Player): Player[] =>
  circle(player).applications.flatMap(({ from, to }) => (to === player.id && player.world.players.get(from)) || []);

/** Saves a friend application, and notifies `to`. Doesn't check for an earlier one. */
export function addFriendApplication(from: Player, to: Player): void {
  circle(from).applications.push({ from: from.id, to: to.id });
  to.tell(CmdCode.FriendApplyBc, { player: profileWithPresence(from) });
}

export function removeFriendApplication(from: Player, to: Player): void {
  const own = circle(from);
  own.applications = own.applications.filter((one) => one.from !== from.id || one.to !== to.id);
}

const blockedIdsOf = (player: Player): number[] => (circle(player).black[player.id] ??= []);

export const blockedPlayersOf = (player: Player): Player[] =>
  blockedIdsOf(player).flatMap((id) => player.world.players.get(id) ?? []);

/** Blocks another player. Also ends their friendship, and removes friend applications between them. */
export function blockPlayer(player: Player, other: Player): void {
  endFriendship(player, other);
  removeFriendApplication(player, other);
  removeFriendApplication(other, player);
  if (!blockedIdsOf(player).includes(other.id)) blockedIdsOf(player).push(other.id);
}

export function unblockPlayer(player: Player, other: Player): void {
  circle(player).black[player.id] = blockedIdsOf(player).filter((id) => id !== other.id);
}

/** Refuses messages, gifts, pranks and friend applications to a player who has blocked the sender. */
export function requireNotBlocked(from: Player, to: Player): void {
  if (blockedIdsOf(to).includes(from.id)) throw new Refusal('对方不想收到你的消息');
}
