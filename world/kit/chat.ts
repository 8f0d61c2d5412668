import { type eNews, fillTemplate } from '#features/people/chat/ChatRules';
import { gameServerMsgRef } from '#features/people/chat/tables';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, ChatType, type CmdChatPlayer, type CmdChatVO, CmdEnumActivityType } from '#protocol/net';
import { HOUR, MINUTE } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { serversInArea } from '../servers';
import { defineRoundState } from './activity/memory';
import { runningRounds } from './activity/rounds';
import { constantNumber } from './constants';
import { defineAreaState, defineServerState } from './defineState';
import { defineGuildState, type Guild, guildOf, jobIn } from './guilds';
import { publicProfile } from './people';
import { loadRows } from './tables';

/** Maximum number of messages saved per channel, the same as in the client. */
export const MAX_CHAT_LINES = constantNumber('chatMaxNum');
/** Maximum age in milliseconds of missed chat messages that bots still send after the server was off. */
export const CHAT_CATCH_UP = 6 * HOUR;

/** Content of a chat message. If the message answers another player, `to` is that player's id. */
type Words = MessageBody<CmdChatVO> & { readonly to?: number | undefined };
/** Saved chat message. Only the id of the sender is saved, not the sender's name and picture. */
export type ChatLine = Words & { readonly sendTime: number };

const templates = loadRows(gameServerMsgRef);

const createChatRoom = () => ({ lines: {} as Record<number, ChatLine[]>, last: 0 });
const serverChat = defineServerState('chat', createChatRoom);
const areaChat = defineAreaState('chatBetween', createChatRoom);
const guildChat = defineGuildState('chat', () => ({ lines: [] as ChatLine[] }));
const contestRooms = defineRoundState('contestChat', createChatRoom, defineAreaState);

/** Running contests between the servers of an area. Each contest has a chat room of its own. */
export const crossServerContests = (player: Player) =>
  [CmdEnumActivityType.kfRankActivity, CmdEnumActivityType.kfGuildRankActivity].flatMap((type) =>
    runningRounds(player, type),
  );

function chatRoomOf(player: Player, channel: ChatChannel, activityId?: string | null) {
  if (channel === ChatChannel.kuaFu) return areaChat(player);
  if (channel !== ChatChannel.kuaFuRankActivity) return serverChat(player);
  const contest = crossServerContests(player).find((one) => one.activityId === activityId);
  if (!contest) throw new Refusal('这场比赛已经散场了');
  return contestRooms(player, contest);
}

/** Returns the send time for a new chat message. Unique in the chat room, because clients use the time as an id. */
export function nextSendTime(player: Player, channel: ChatChannel, activityId?: string | null): number {
  const place = chatRoomOf(player, channel, activityId);
  place.last = Math.max(player.world.clock.now(), place.last + 1);
  return place.last;
}

/** Messages in a channel. `activityId` is needed for the chat room of a contest between servers. */
export function chatLinesOf(player: Player, channel: ChatChannel, activityId?: string | null): ChatLine[] {
  if (channel !== ChatChannel.Guild) return chatRoomOf(player, channel, activityId).lines[channel] ?? [];
  const guild = guildOf(player);
  return guild ? guildChat(guild).lines : [];
}

/** Public data of a player, which the client shows beside the player's chat messages. */
export function chatPlayerVO(player: Player): MessageBody<CmdChatPlayer> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId, playerPersonality, guildName } =
    publicProfile(player);
  const guild = guildOf(player);
  const type = guild ? jobIn(guild, player) : 0;
  return {
    playerId,
    serverId,
    playerName: nickname,
    level,
    vipLevel,
    identityRefId,
    playerPersonality,
    guildName,
    type,
  };
}

function saveLine(player: Player, guild: Guild | undefined, line: ChatLine): void {
  if (line.channel === ChatChannel.Guild) {
    if (!guild) throw new Refusal('还没有加入商会');
    guildChat(guild).lines = [...guildChat(guild).lines, line].slice(-MAX_CHAT_LINES);
  } else {
    const { lines } = chatRoomOf(player, line.channel!, line.activityId);
    lines[line.channel!] = [...(lines[line.channel!] ?? []), line].slice(-MAX_CHAT_LINES);
  }
}

/** Channels that all servers of an area share. */
const AREA_CHANNELS: readonly ChatChannel[] = [ChatChannel.kuaFu, ChatChannel.kuaFuRankActivity];

/** Online players who get a new message at once; none while the server simulates chat messages of the past. */
function recipientsOf({ world, record }: Player, guild: Guild | undefined, channel: ChatChannel): Player[] {
  if (world.clock.present > world.clock.now() + 2 * MINUTE) return [];
  return [...world.online()].filter((player) => {
    if (channel === ChatChannel.Guild) return guild && player.id in guild.members;
    const places = AREA_CHANNELS.includes(channel) ? serversInArea(record.serverId) : [record.serverId];
    return places.includes(player.record.serverId);
  });
}

/** Sends a chat message to all online players of a channel, and saves the message for players who are offline. */
export function sendChat(player: Player, channel: ChatChannel, words: Words): void {
  const guild = guildOf(player);
  const sendTime = nextSendTime(player, channel, words.activityId);
  const line = { type: ChatType.NormalMsg, ...words, channel, sender: { playerId: player.id }, sendTime };
  saveLine(player, guild, line);
  const heardBy = recipientsOf(player, guild, channel);
  const chat = heardBy.length > 0 ? { ...line, sender: chatPlayerVO(player) } : line;
  for (const listener of heardBy) listener.tell(CmdCode.ChatBc, { chat });
}

/** Creates a chat message with a link from a template in the design tables. `data` is the target of the link. */
export const createTemplateMessage = (
  kind: eGameServerMsgRefId,
  data: object = {},
  ...parameters: readonly string[]
) => ({
  type: ChatType.GameServerMsg,
  msg: fillTemplate(templates.get(kind)?.msg ?? '', parameters),
  data: JSON.stringify({ type: kind, ...data }),
});

/** Shows news in a banner to all online players of a server, and saves the news in the system chat channel. */
export function announce(player: Player, template: eNews, parameters: readonly string[]): void {
  const { System, RollingAndSystem } = ChatChannel;
  const sendTime = nextSendTime(player, System);
  const msg = fillTemplate(templates.get(template)?.msg ?? '', parameters);
  saveLine(player, undefined, { channel: System, type: ChatType.GameServerMsg, msg, data: '', sendTime });
  // Replace "&" in the parameters, because it separates them in the message.
  const data = parameters.map((text) => text.replaceAll('&', '＆')).join('&');
  const chat = { channel: RollingAndSystem, type: ChatType.GameServerMsg, msg: `${template}`, data, sendTime };
  for (const listener of recipientsOf(player, undefined, System)) listener.tell(CmdCode.ChatBc, { chat });
}
