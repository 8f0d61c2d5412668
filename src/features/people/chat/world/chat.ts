import { playerIdentityRef } from '#data/ref/tables/tables';
import { PenaltyType } from '#features/contests/spokesman/SpokesmanRules';
import { hasPenalty } from '#features/contests/spokesman/world/powers';
import { isProjectOffered } from '#features/trade/investment/world/projects';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { pickRandom } from '#framework/util/pickRandom';
import { isTextLengthValid } from '#framework/util/textLength';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import {
  announce,
  CHAT_CATCH_UP,
  type ChatLine,
  chatLinesOf,
  chatPlayerVO,
  crossServerContests,
  sendChat,
} from '#world/kit/chat';
import { constantNumber } from '#world/kit/constants';
import {
  clearPrivateChat,
  markPrivateChatRead,
  privateChatTabs,
  privateChatWith,
  sendPrivateChat,
} from '#world/kit/conversations';
import { definePlayerState } from '#world/kit/defineState';
import { areFriends, friendsOf, requireNotBlocked } from '#world/kit/friends';
import { defineGuildBotHabit } from '#world/kit/guildLife';
import { guildOf, membersOf } from '#world/kit/guilds';
import {
  botsOf,
  competitorsInArea,
  everyoneOnServer,
  playersOnServer,
  presenceOf,
  requirePlayer,
} from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import { requireAllowedText } from '#world/kit/requireAllowedText';
import { loadRows } from '#world/kit/tables';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { eNews } from '../ChatRules';
import { currentPrankOn } from './pranks';
import { answersByTopic, botGreetings, botTalks, contestBotTalks, defaultAnswers } from './talks';

const MIN_MESSAGE_INTERVAL = 4000;
const MAX_ANSWER_DELAY = 40_000;
/**
 * Bots start a conversation once per `TALK_INTERVAL`. Each further message follows within `MAX_TALK_DELAY`
 * milliseconds.
 */
const [TALK_INTERVAL, MAX_TALK_DELAY] = [5 * MINUTE, 80_000];
const CONTEST_TALK_INTERVAL = 20 * MINUTE;
/** Share of the bots' conversations that take place in the cross-server channel instead of the server's own channel. */
const CROSS_SERVER_SHARE = 0.25;
/** Hour of the day at which bots begin to send greetings, and number of hours until the last greeting. */
const [GREETINGS_HOUR, GREETING_HOURS] = [7, 12];
const ANNOUNCEMENT_INTERVAL = 3 * HOUR;
const { World: STREET, Guild: GUILD, kuaFu: FAR, kuaFuRankActivity: CONTEST, Private: PRIVATE } = ChatChannel;
const OPEN_CHANNELS: readonly ChatChannel[] = [STREET, GUILD, FAR, CONTEST];

const grades = loadRows(playerIdentityRef);
const least = constantNumber('CHAT_MSG_MIN_LEN');
const most = constantNumber('CHAT_MSG_MAX_LEN');

const own = definePlayerState('chatOwn', () => ({ last: 0, read: {} as Record<number, number> }));

/**
 * Whether a message counts as unread for a player. Ignores conversations between bots, and investment invitations that
 * the player can't accept any more.
 */
function countsAsUnread(player: Player, { sender, to, channel, type, data }: ChatLine): boolean {
  const { id, world } = player;
  const speaker = world.players.get(sender?.playerId ?? 0);
  if (!speaker || speaker.id === id) return false;
  const link = type === ChatType.GameServerMsg && JSON.parse(data || '{}');
  if (link.type === eGameServerMsgRefId.jianBao && !isProjectOffered(player, Number(link.uniqueId))) return false;
  return to === id || !speaker.isNeighbour || (channel === GUILD && type === ChatType.GameServerMsg);
}

const countUnread = (player: Player, channel: ChatChannel, activityId?: string): number =>
  chatLinesOf(player, channel, activityId).filter(
    (line) => line.sendTime > (own(player).read[channel] ?? 0) && countsAsUnread(player, line),
  ).length;

/**
 * Refuses a message that is empty, too long, or sent too soon after the last one. Also refuses message types that only
 * the game may use.
 */
function requireValidMessage(player: Player, msg: string, type: number): void {
  const now = player.world.clock.now();
  if (type !== ChatType.NormalMsg || !msg.trim() || !isTextLengthValid(msg, least, most))
    throw new Refusal('这句话发不出去');
  requireAllowedText(msg);
  // The last message can be in the future if the machine's clock was set back since.
  if (Math.abs(now - own(player).last) < MIN_MESSAGE_INTERVAL) throw new Refusal('说得太快了，歇一会儿吧');
  own(player).last = now;
}

function pickAnswer(text: string, random: () => number): string {
  const answers = answersByTopic.find(([about]) => about.test(text))?.[1] ?? defaultAnswers;
  return pickRandom(answers, random)!;
}

const createRandom = ({ id, world }: Player): (() => number) =>
  createSeededRandom(world.store.data.openTime, id, world.clock.now());

function channelPlayers(player: Player, channel: ChatChannel): Player[] {
  const guild = guildOf(player);
  if (channel === FAR || channel === CONTEST) return competitorsInArea(player);
  if (channel === GUILD) return guild ? membersOf(player.world, guild) : [];
  return everyoneOnServer(player.world, player.record.serverId);
}

/** A random bot that is online and can read the channel. */
function findOnlineBot(player: Player, channel: ChatChannel): Player | undefined {
  const people = channelPlayers(player, channel);
  const first = Math.floor(createRandom(player)() * people.length);
  return [...people.slice(first), ...people.slice(0, first)].find(
    (one) => one !== player && one.isNeighbour && presenceOf(one).online,
  );
}

/** A channel or, for contests between servers, the chat room of one contest. */
interface Room {
  readonly channel: ChatChannel;
  readonly activityId?: string;
}

interface Heard extends Room {
  readonly from: number;
  readonly msg: string;
}

const scheduleAnswer = defineReaction('chatAnswer', (neighbour, { from, msg, ...room }: Heard) => {
  const { channel } = room;
  const words = pickAnswer(msg, createRandom(neighbour));
  const player = neighbour.world.players.get(from);
  if (channel !== PRIVATE) sendBotMessage(neighbour, room, words, from);
  else if (player && areFriends(neighbour, player)) sendPrivateChat(neighbour, player, words);
});

const isSilenced = (player: Player, channel: ChatChannel): boolean =>
  channel === STREET && hasPenalty(player, PenaltyType.mute);

/** Sends a scheduled message of a bot, unless the bot can no longer write in this channel or contest chat. */
function sendBotMessage(neighbour: Player, { channel, activityId }: Room, msg: string, to?: number): void {
  if (isSilenced(neighbour, channel) || (channel === GUILD && !guildOf(neighbour))) return;
  if (channel === CONTEST && !crossServerContests(neighbour).some((one) => one.activityId === activityId)) return;
  sendChat(neighbour, channel, { msg, to, ...(activityId && { activityId }) });
}

interface Talk extends Room {
  readonly lines: readonly string[];
}

const scheduleTalk = defineReaction('talk', (speaker, { lines: [msg, ...lines], ...room }: Talk) => {
  sendBotMessage(speaker, room, msg!);
  const next = lines.length > 0 && findOnlineBot(speaker, room.channel);
  if (next) scheduleTalk(next, { ...room, lines }, createRandom(speaker)() * MAX_TALK_DELAY);
});

/**
 * Makes a bot start a prepared conversation. The time determines which one, so that the same conversation isn't
 * repeated soon.
 */
function startTalk(speaker: Player, channel: ChatChannel): void {
  const turn = Math.floor(speaker.world.clock.now() / TALK_INTERVAL);
  scheduleTalk(speaker, { channel, lines: botTalks[(37 * turn + channel) % botTalks.length]! }, 0);
}

defineRepeatingEvent('streetTalk', { every: TALK_INTERVAL, reach: CHAT_CATCH_UP, past: HOUR }, (elder, random) => {
  const channel = random() < CROSS_SERVER_SHARE ? FAR : STREET;
  const speaker = findOnlineBot(elder, channel);
  if (speaker) startTalk(speaker, channel);
});

/** Starts a conversation between bots in the chat room of each contest between servers. */
defineRepeatingEvent(
  'contestTalk',
  { every: CONTEST_TALK_INTERVAL, reach: CHAT_CATCH_UP, past: HOUR },
  (elder, random) => {
    for (const { activityId } of crossServerContests(elder)) {
      const speaker = findOnlineBot(elder, CONTEST);
      const lines = pickRandom(contestBotTalks, random)!;
      if (speaker) scheduleTalk(speaker, { channel: CONTEST, activityId, lines }, random() * CONTEST_TALK_INTERVAL);
    }
  },
);

/**
 * Each bot in a guild starts about one conversation a day. It has four chances a day, but is offline for three quarters
 * of the time.
 */
defineGuildBotHabit('guildTalk', DAY / 4, (member) => {
  if (presenceOf(member).online) startTalk(member, GUILD);
});

/** Every few hours, announces that a random bot has found a rare partner (character). */
defineRepeatingEvent('luck', { every: ANNOUNCEMENT_INTERVAL, past: 3 * ANNOUNCEMENT_INTERVAL }, (elder, random) => {
  const neighbours = botsOf(elder);
  const lucky = pickRandom(neighbours, random)!;
  announce(lucky, eNews.rarePartner, [lucky.record.nickname]);
});

const scheduleGreeting = defineReaction('greeting', (friend, to: number) => {
  const player = requirePlayer(friend.world, to);
  if (areFriends(friend, player))
    sendPrivateChat(friend, player, botGreetings[Math.floor(createRandom(friend)() * botGreetings.length)]!);
});

/** Once a day, one bot among each player's friends sends a greeting, at a random time. */
defineRepeatingEvent('greetings', { every: DAY, at: GREETINGS_HOUR * HOUR }, (elder, random) => {
  for (const player of playersOnServer(elder)) {
    const friends = friendsOf(player).filter(({ isNeighbour }) => isNeighbour);
    const friend = pickRandom(friends, random);
    if (friend) scheduleGreeting(friend, player.id, random() * GREETING_HOURS * HOUR);
  }
});

function sendToChannel(player: Player, room: Room, msg: string): void {
  const { activityId, channel } = room;
  if (!OPEN_CHANNELS.includes(channel)) throw new Refusal('这里不能说话');
  if (isSilenced(player, channel)) throw new Refusal('代言人请你安静一会儿');
  sendChat(player, channel, { msg, ...(activityId && { activityId }) });
  const one = findOnlineBot(player, channel);
  if (one) scheduleAnswer(one, { ...room, from: player.id, msg }, MAX_ANSWER_DELAY);
}

const roomOf = (channel: ChatChannel, activityId: string): Room =>
  channel === CONTEST ? { channel, activityId } : { channel };

function sendToPlayer(player: Player, partner: Player, msg: string): void {
  if (partner === player) throw new Refusal('不能和自己说话');
  if (partner.record.serverId !== player.record.serverId) throw new Refusal('她住得太远了，听不见');
  requireNotBlocked(player, partner);
  sendPrivateChat(player, partner, msg);
  scheduleAnswer(partner, { channel: PRIVATE, from: player.id, msg }, MAX_ANSWER_DELAY);
}

/** Adds the sender's current profile to a saved message, and the current prank on the sender, if there is one. */
function addSenderProfile({ players }: World, line: ChatLine): ChatLine {
  const speaker = players.get(line.sender?.playerId ?? 0);
  return speaker ? { ...line, sender: { ...chatPlayerVO(speaker), ...currentPrankOn(speaker) } } : line;
}

export const requestHandlers: Handlers = {
  [CmdCode.SendChat]: (player, { channel, type, msg, targetPlayerId, extParam }) => {
    requireValidMessage(player, msg, type);
    if (channel === PRIVATE) sendToPlayer(player, requirePlayer(player.world, targetPlayerId), msg);
    else sendToChannel(player, roomOf(channel, extParam), msg);
  },
  [CmdCode.GetChat]: (player, { channel, extParam }) => {
    const { activityId } = roomOf(channel, extParam);
    return {
      chats: chatLinesOf(player, channel, activityId).map((line) => addSenderProfile(player.world, line)),
      lastReadInfos: [{ channel, notReadCount: countUnread(player, channel, activityId) }],
    };
  },
  [CmdCode.SetChatRead]: (player, { channel, sendTime }) => {
    // Store only known channels: otherwise, a modified client could fill the save file.
    if (Object.hasOwn(ChatChannel, channel)) own(player).read[channel] = Number(sendTime);
  },
  [CmdCode.GetPrivateChatTab]: (player) => ({ PrivateChatTabs: privateChatTabs(player) }),
  [CmdCode.GetPrivateChatInfo]: (player, { targetPlayerId }) => {
    const partner = requirePlayer(player.world, targetPlayerId);
    return { targetChatPlayer: chatPlayerVO(partner), privateChatInfos: privateChatWith(player, partner) };
  },
  [CmdCode.ReadPrivateChat]: (player, { targetPlayerIds }) => {
    for (const id of targetPlayerIds) markPrivateChatRead(player, requirePlayer(player.world, id));
  },
  [CmdCode.ClearPrivateChat]: (player, { targetPlayerId }) => {
    clearPrivateChat(player, requirePlayer(player.world, targetPlayerId));
    return { targetPlayerId };
  },
};

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    const grade = grades.get(player.record.identityRefId);
    if (what === 'grade' && grade) announce(player, eNews.grade, [player.record.nickname, grade.name]);
  });
}
