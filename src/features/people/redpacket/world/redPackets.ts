import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { pickRandom } from '#framework/util/pickRandom';
import { randomInts } from '#framework/util/randomInts';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  ChatChannel,
  CmdItemType,
  CmdRankType,
  type CmdRedPacketInfo,
  type CmdRedPacketPlayerInfo,
  type CmdRedPacketTakeInfo,
} from '#protocol/net';
import { DAY, HOUR, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState, defineServerState } from '#world/kit/defineState';
import { DIAMONDS, grant, rewardHandlers } from '#world/kit/goods';
import { guildOf, membersOf } from '#world/kit/guilds';
import { botsOf, competitorsOnServer, publicProfile, requirePlayer } from '#world/kit/people';
import { defineRankingBoard } from '#world/kit/ranks';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { redPacketRef } from '../tables';

const kinds = loadRows(redPacketRef);
const MAX_DAILY = constantNumber('redPacketDailyCount');

const FOR_ALL = 1;
const LIFETIME = DAY;
/**
 * Result code of the refusal if the player can't take a share of a red packet. `ResultCodeRef` contains the message.
 */
const NO_SHARE_LEFT = 5402;
/**
 * Bots leave `LEFT_TO_PLAYERS` shares of each red packet to real players. They take the other shares within
 * `TAKEN_WITHIN` milliseconds after the packet was sent.
 */
const [LEFT_TO_PLAYERS, TAKEN_WITHIN] = [2, 5 * MINUTE];
/** Kind of red packet that bots send, and the time between two such packets on a server. */
const [BOT_PACKET, BOT_PACKET_INTERVAL] = [212511, DAY / 4];
/** Minimum payment in yuan for which the player gets a red packet to send, and the kind of that packet. */
const [MIN_PAYMENT, PAYMENT_PACKET] = [30, 212512];

interface Share {
  readonly player: number;
  readonly count: number;
  readonly time: number;
}

interface Packet {
  readonly id: string;
  readonly kind: number;
  readonly from: number;
  /** Guild id, or 0 if the packet is for the whole server. */
  readonly guild: number;
  readonly until: number;
  /** Diamonds in each share. The first player who opens the packet gets the first share, and so on. */
  readonly shares: readonly number[];
  readonly taken: Share[];
}

const serverPackets = defineServerState('redPackets', () => ({ last: 0, packets: [] as Packet[] }));
const playerPackets = definePlayerState(
  'redPacketPurse',
  () => ({ day: -1, taken: 0, given: 0, own: [] as { readonly id: string; readonly kind: number }[] }),
  ({ record }) => ({ given: 30 * record.vipLevel }),
);

const nextId = (player: Player): string => `${player.record.serverId}-${++serverPackets(player).last}`;
const todayOf = (player: Player) => resetDaily(playerPackets(player), player.world, { taken: 0 });

/** Gives the player a red packet that can be sent to others. */
function grantPacket(player: Player, kind: number): void {
  const own = { id: nextId(player), kind };
  playerPackets(player).own.push(own);
  player.tell(CmdCode.RedPacketNewBc, { baseInfo: { uniqueId: own.id, refId: kind } });
}

rewardHandlers.set(CmdItemType.redpacket, (player, { id, count }) => {
  for (let i = 0; i < count; i++) grantPacket(player, id);
  return [];
});

const isFor = (player: Player, { guild }: Packet): boolean => guild === 0 || guildOf(player)?.id === guild;
const hasTaken = (player: Player, { taken }: Packet): boolean => taken.some((share) => share.player === player.id);

const mayTake = (player: Player, packet: Packet): boolean =>
  packet.until >= player.world.clock.now() &&
  packet.taken.length < packet.shares.length &&
  isFor(player, packet) &&
  !hasTaken(player, packet);

function send(player: Player, id: string, kind: number): void {
  const row = kinds.get(kind)!;
  const now = player.world.clock.now();
  const guild = row.type === FOR_ALL ? undefined : guildOf(player);
  if (row.type !== FOR_ALL && !guild) throw new Refusal('还没有商会');
  const random = createSeededRandom(player.world.store.data.openTime, id, now);
  const packet: Packet = {
    id,
    kind,
    from: player.id,
    guild: guild?.id ?? 0,
    until: now + LIFETIME,
    shares: randomInts(row.diamondCount, row.count, random),
    taken: [],
  };
  const town = serverPackets(player);
  town.packets = [...town.packets.filter(({ until }) => until >= now), packet];
  playerPackets(player).given += row.diamondCount;
  const { redpacketGuild, redpacketWorld } = eGameServerMsgRefId;
  if (guild) sendChat(player, ChatChannel.Guild, createTemplateMessage(redpacketGuild, { uniqueId: id }));
  else sendChat(player, ChatChannel.World, createTemplateMessage(redpacketWorld, { uniqueId: id }));
  const people = guild ? membersOf(player.world, guild) : competitorsOnServer(player.world, player.record.serverId);
  const info = packetInfoOf(player.world, packet);
  for (const one of people) one.tell(CmdCode.RedPacketSendBc, { info });
  const others = people.filter((one) => one !== player && one.isNeighbour);
  const first = Math.floor(random() * others.length);
  const quick = [...others.slice(first), ...others.slice(0, first)].slice(0, row.count - LEFT_TO_PLAYERS);
  for (const one of quick) takeByBot(one, id, random() * TAKEN_WITHIN);
}

function takeShare(player: Player, packet: Packet): void {
  const count = packet.shares[packet.taken.length]!;
  packet.taken.push({ player: player.id, count, time: player.world.clock.now() });
  if (!player.isNeighbour) grant(player, [{ id: DIAMONDS, count }]);
}

const takeByBot = defineReaction('redPacket', (neighbour, id: string) => {
  const packet = serverPackets(neighbour).packets.find((one) => one.id === id);
  if (packet && mayTake(neighbour, packet)) takeShare(neighbour, packet);
});

function requirePacket(player: Player, id: string): Packet {
  const packet = serverPackets(player).packets.find((one) => one.id === id);
  if (!packet || !mayTake(player, packet)) throw new Refusal('这个红包里已经没有你的份了', NO_SHARE_LEFT);
  return packet;
}

function faceOf(player: Player): MessageBody<CmdRedPacketPlayerInfo> {
  const { playerId, nickname: playerName, level, vipLevel, playerPersonality } = publicProfile(player);
  return { playerId, playerName, level, vipLevel, playerPersonality };
}

const packetInfoOf = (world: World, { id, kind, from, until }: Packet): MessageBody<CmdRedPacketInfo> => ({
  baseInfo: { uniqueId: id, refId: kind },
  playerInfo: faceOf(requirePlayer(world, from)),
  expireTime: Math.floor(until / SECOND),
});

const shareVO = (world: World, { player, count, time }: Share): MessageBody<CmdRedPacketTakeInfo> => ({
  playerInfo: faceOf(requirePlayer(world, player)),
  rewardCount: count,
  takeTime: Math.floor(time / SECOND),
});

const availablePackets = (player: Player): Packet[] =>
  serverPackets(player).packets.filter((packet) => mayTake(player, packet));

export const requestHandlers: Handlers = {
  [CmdCode.RedPacketPlayerInfo]: (player) => ({
    canReceivedRedPacket: todayOf(player).taken,
    redPacketCount: playerPackets(player).own.length,
  }),
  [CmdCode.RedPacketList]: (player) => ({
    info: isFeatureOpen(player, eOpenRefId.Redpacket)
      ? availablePackets(player).map((packet) => packetInfoOf(player.world, packet))
      : [],
  }),
  [CmdCode.RedPacketPersonalList]: (player) => ({
    info: playerPackets(player).own.map(({ id, kind }) => ({ uniqueId: id, refId: kind })),
  }),
  [CmdCode.RedPacketInfo]: (player, { uniqueId }) => ({
    info: packetInfoOf(player.world, requirePacket(player, uniqueId)),
  }),
  [CmdCode.RedPacketSend]: (player, { uniqueId }) => {
    requireFeatureOpen(player, eOpenRefId.Redpacket);
    const { own } = playerPackets(player);
    const packet = own.find(({ id }) => id === uniqueId);
    if (!packet) throw new Refusal('没有这个红包');
    send(player, packet.id, packet.kind);
    own.splice(own.indexOf(packet), 1);
    recordAction(player, 'sendPacket');
    return {};
  },
  [CmdCode.RedPacketTakeReward]: (player, { uniqueId }) => {
    requireFeatureOpen(player, eOpenRefId.Redpacket);
    const today = todayOf(player);
    if (today.taken >= MAX_DAILY) throw new Refusal('今天的红包领够了');
    const packet = requirePacket(player, uniqueId);
    takeShare(player, packet);
    today.taken++;
    recordAction(player, 'takePacket');
    return {
      canReceivedRedPacket: today.taken,
      refId: packet.kind,
      takeInfo: packet.taken.map((share) => shareVO(player.world, share)),
    };
  },
};

defineRankingBoard(CmdRankType.redPacketRank, (player) => playerPackets(player).given);

/** Four times a day, a random bot sends a packet to the whole server. */
defineRepeatingEvent('redPackets', { every: BOT_PACKET_INTERVAL, at: 2 * HOUR, past: DAY }, (elder, random) => {
  const neighbours = botsOf(elder);
  const sender = pickRandom(neighbours, random)!;
  send(sender, nextId(sender), BOT_PACKET);
});

export function start(world: World): void {
  world.events.on('happened', (player, what, price) => {
    if (what === 'charge' && price >= MIN_PAYMENT && isFeatureOpen(player, eOpenRefId.Redpacket))
      grantPacket(player, PAYMENT_PACKET);
  });
}
