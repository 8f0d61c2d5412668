import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdSpokesmanPermissionVO, type CmdSpokesmanRedPacketVO } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { sendPrivateChat } from '#world/kit/conversations';
import { definePlayerState } from '#world/kit/defineState';
import { areFriends, friendsOf } from '#world/kit/friends';
import { grant, resolveGoods } from '#world/kit/goods';
import { playersInGuild, requireGuild } from '#world/kit/guilds';
import { playersOnServer, requirePlayer } from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import { resetDaily } from '#world/kit/resetDaily';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { PenaltyType, spokesmanConfig } from '../SpokesmanRules';
import { activePenalty, addPenalty, type Penalty, recentPenalties } from './powers';
import { currentSpokesman } from './wealth';

const GIVES_AT = 10 * HOUR;
const THANKED_WITHIN = 10 * MINUTE;
/** Number of pranks on a bot spokesman after which the bot bans the player from the chat. */
const PRANKS_PER_BAN = 2;

interface Packet {
  readonly uuid: string;
  readonly from: number;
}

const ownOf = definePlayerState('spokesmanPowers', () => ({
  day: 0,
  /**
   * How often the spokesman has used each power today: red packets for the server and the guild, chat bans and flower
   * bans.
   */
  used: { global: 0, guild: 0, [PenaltyType.mute]: 0, [PenaltyType.restriction]: 0 },
  served: [] as number[],
  /** Total number of red packets that the spokesman has sent to each friend, by player id. */
  sent: {} as Record<number, number>,
  /** Number of pranks that this player has played on the spokesman today. */
  pranks: 0,
  /** Red packets that this player has received but not opened. */
  packets: [] as Packet[],
  /** Number of times that this player has sent red packets. Makes the id of the next red packets unique. */
  given: 0,
}));
const today = (player: Player) =>
  resetDaily(ownOf(player), player.world, {
    used: { global: 0, guild: 0, [PenaltyType.mute]: 0, [PenaltyType.restriction]: 0 },
    served: [],
    pranks: 0,
  });

function requireOffice(player: Player): void {
  if (currentSpokesman(player) !== player) throw new Refusal('只有代言人才能这样做');
}

/**
 * Counts one more use of a power today and returns the new count. Refuses the request if the daily limit is reached.
 */
function use(player: Player, what: keyof ReturnType<typeof today>['used'], limit: number): number {
  const { used } = today(player);
  if (used[what] >= limit) throw new Refusal('今天的次数用完了');
  return ++used[what];
}

const packetVO = ({ world }: Player, { uuid, from }: Packet): MessageBody<CmdSpokesmanRedPacketVO> => ({
  uuid,
  reward: false,
  playerId: from,
  playerName: requirePlayer(world, from).record.nickname,
});

/** Sends a red packet to each receiver. All packets have the same id, which is returned. */
function give(from: Player, receivers: readonly Player[]): string {
  const uuid = `${from.id}-${++ownOf(from).given}`;
  for (const to of receivers) {
    const packet = { uuid, from: from.id };
    ownOf(to).packets.push(packet);
    to.tell(CmdCode.SpokesmanRedPacketBc, { rp: packetVO(to, packet) });
  }
  return uuid;
}

/** Sends red packets to all listed players except the sender, and announces them in the chat. */
function giveAll(player: Player, people: readonly Player[], channel: ChatChannel, kind: eGameServerMsgRefId): void {
  const others = people.filter((one) => one !== player);
  sendChat(player, channel, createTemplateMessage(kind, { uniqueId: give(player, others) }));
}

const thank = defineReaction('spokesmanThanks', (friend, to: number) => {
  const spokesman = requirePlayer(friend.world, to);
  if (areFriends(friend, spokesman)) sendPrivateChat(friend, spokesman, spokesmanConfig().desc);
});

function giveFriend(player: Player, friend: Player) {
  requireOffice(player);
  const { served, sent } = today(player);
  if (!areFriends(player, friend)) throw new Refusal('红包只发给好友');
  if (served.includes(friend.id)) throw new Refusal('她今天已经收过了');
  if (served.length >= spokesmanConfig().exclusiveC) throw new Refusal('今天的红包发完了');
  served.push(friend.id);
  sent[friend.id] = (sent[friend.id] ?? 0) + 1;
  if (friend.isNeighbour) thank(friend, player.id, THANKED_WITHIN);
  else give(player, [friend]);
  return { dailyCount: served.length, record: recordOf(player, friend.id) };
}

const recordOf = (player: Player, playerId: number) => ({
  playerId,
  playerName: requirePlayer(player.world, playerId).record.nickname,
  sendCount: ownOf(player).sent[playerId],
});

/** Fields of the response to `SpokesmanInfo`: the player's red packets, and how often each power was used today. */
export function redPacketsAndPowerUses(player: Player) {
  const { used, served, sent, packets } = today(player);
  return {
    rps: packets.map((packet) => packetVO(player, packet)),
    rpRecord: Object.keys(sent).map((id) => recordOf(player, Number(id))),
    rpSends: served.map((id) => recordOf(player, id)),
    dailyRPCount: served.length,
    dailyGlobalCount: used.global,
    dailyGuildCount: used.guild,
    dailyShutupCount: used[PenaltyType.mute],
    dailyRestrictionCount: used[PenaltyType.restriction],
  };
}

const actVO = ({ world }: Player, { isAnswered: _, ...act }: Penalty): MessageBody<CmdSpokesmanPermissionVO> => ({
  ...act,
  targetName: requirePlayer(world, act.targetId).record.nickname,
});

/** Latest chat bans and flower bans by the spokesman, as protocol messages for the client. */
export const penaltyVOs = (player: Player): MessageBody<CmdSpokesmanPermissionVO>[] =>
  recentPenalties(player).map((act) => actVO(player, act));

/** Online players on all servers that share a spokesman with the player's server. */
const audienceOf = ({ world, record: { serverId } }: Player): Player[] =>
  [...world.online()].filter((one) => serversInArea(serverId).includes(one.record.serverId));

function act(player: Player, target: Player, type: PenaltyType): { dailyCount: number } {
  requireOffice(player);
  if (target === player) throw new Refusal('不能对自己这样做');
  if (target.record.serverId !== player.record.serverId) throw new Refusal('她住在别的服');
  const { restrictionC, shutupC } = spokesmanConfig();
  const dailyCount = use(player, type, type === PenaltyType.mute ? shutupC : restrictionC);
  const vo = actVO(player, addPenalty(player, target, type));
  for (const one of audienceOf(player)) one.tell(CmdCode.SpokesmanPermissionBc, { vo });
  return { dailyCount };
}

function lift(player: Player, target: Player, type: PenaltyType): void {
  const running = activePenalty(target, type);
  if (!running || running.playerId !== player.id) throw new Refusal('没有可以解除的');
  running.cancel = true;
  for (const one of audienceOf(player)) one.tell(CmdCode.SpokesmanPermissionCancelBc, { uuid: running.uuid });
}

/** Lets a punished player play a prank on the spokesman in return. Each penalty allows one prank. */
function answer(player: Player, spokesman: Player, prankOptId: number): void {
  const suffered = [PenaltyType.mute, PenaltyType.restriction].flatMap((type) => activePenalty(player, type) ?? []);
  const open = suffered.find((one) => one.playerId === spokesman.id && !one.isAnswered);
  if (!open) throw new Refusal('已经回敬过了');
  open.isAnswered = true;
  spokesman.tell(CmdCode.SpokesmanPrankOtherBc, { prankOptId });
}

export const requestHandlers: Handlers = {
  [CmdCode.SpokesmanRedPackage]: (player, { targetId }) => giveFriend(player, requirePlayer(player.world, targetId)),
  [CmdCode.SpokesmanGuildRedPackage]: (player) => {
    requireOffice(player);
    const guild = requireGuild(player);
    const dailyCount = use(player, 'guild', spokesmanConfig().guildC);
    giveAll(
      player,
      playersInGuild(player.world, guild),
      ChatChannel.Guild,
      eGameServerMsgRefId.redpacketGuildSpokesman,
    );
    return { dailyCount };
  },
  [CmdCode.SpokesmanGlobalRedPackage]: (player) => {
    requireOffice(player);
    const dailyCount = use(player, 'global', spokesmanConfig().serverC);
    giveAll(player, playersOnServer(player), ChatChannel.World, eGameServerMsgRefId.redpacketWorldSpokesman);
    return { dailyCount };
  },
  [CmdCode.SpokesmanRedPacketGet]: (player, { uuid }) => {
    const { packets } = ownOf(player);
    const at = packets.findIndex((one) => one.uuid === uuid);
    if (at < 0) throw new Refusal('这个红包已经打开过了');
    packets.splice(at, 1);
    return { rewards: grant(player, resolveGoods(spokesmanConfig().rpReward)) };
  },
  [CmdCode.SpokesmanShutup]: (player, { targetPlayerId }) =>
    act(player, requirePlayer(player.world, targetPlayerId), PenaltyType.mute),
  [CmdCode.SpokesmanRestriction]: (player, { targetPlayerId }) =>
    act(player, requirePlayer(player.world, targetPlayerId), PenaltyType.restriction),
  [CmdCode.SpokesmanPermissionCancel]: (player, { targetPlayerId, type }) => {
    lift(player, requirePlayer(player.world, targetPlayerId), type);
    return {};
  },
  [CmdCode.SpokesmanPrankOther]: (player, { targetPlayerId, prankOptId }) => {
    answer(player, requirePlayer(player.world, targetPlayerId), prankOptId);
    return {};
  },
};

/** Each morning, a spokesman that is a bot sends red packets to friends. */
defineRepeatingEvent('spokesmanGifts', { every: DAY, at: GIVES_AT }, (elder) => {
  const spokesman = currentSpokesman(elder);
  if (!spokesman?.isNeighbour) return;
  const near = playersOnServer(elder);
  give(
    spokesman,
    friendsOf(spokesman).filter((friend) => near.includes(friend)),
  );
});

const silence = defineReaction('spokesmanTemper', (spokesman, target: number) => {
  if (currentSpokesman(spokesman) !== spokesman) return;
  const { used } = today(spokesman);
  if (used[PenaltyType.mute] < spokesmanConfig().shutupC)
    act(spokesman, requirePlayer(spokesman.world, target), PenaltyType.mute);
});

export function start(world: World): void {
  world.events.on('happened', (player, what, _, subject) => {
    if (what !== 'prank' || currentSpokesman(player)?.id !== subject) return;
    if (++today(player).pranks % PRANKS_PER_BAN === 0) silence(requirePlayer(world, subject), player.id, MINUTE);
  });
}
