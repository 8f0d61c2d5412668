import { constantRef, playerIdentityRef } from '#data/ref/tables/tables';
import { eNews } from '#features/chat/ChatRules';
import { isTextFit } from '#framework/util/textLength';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { dice } from '../kit/chance';
import { announce, KEPT, type Line, linesOf, say, speakerOf } from '../kit/chat';
import { markRead, partnersOf, throwAway, whisper, whispersWith } from '../kit/conversations';
import { areFriends, checkWelcome, friendsOf } from '../kit/friends';
import { duty } from '../kit/guildLife';
import { guildOf, membersOf } from '../kit/guilds';
import { habit } from '../kit/habits';
import { anyone, eldersOf, everybody, NEIGHBOURS, neighboursOf, peopleOf, presenceOf } from '../kit/people';
import { reaction } from '../kit/reactions';
import { remember, rememberTogether } from '../kit/remember';
import { tableOf } from '../kit/tables';
import { greetings, smallTalk, talks, topics } from '../kit/talks';
import type { Player } from '../Player';
import type { World } from '../world';
import { prankOn } from './pranks';

const PAUSE = 4000;
const ANSWERED_WITHIN = 40_000;
/** How often somebody says something in the street, by day and by night. */
const [BY_DAY, BY_NIGHT] = [2 * MINUTE, 20 * MINUTE];
const MORNING = 7;
/** So many of the lines between servers there are to one in the street. */
const FAR_AWAY = 0.1;
const { World: STREET, Guild: GUILD, kuaFu: FAR, Private: PRIVATE } = ChatChannel;
const OPEN_CHANNELS: readonly ChatChannel[] = [STREET, GUILD, FAR];

const LUCK_EVERY = 3 * HOUR;

const grades = tableOf(playerIdentityRef);
const constants = tableOf(constantRef);
const least = Number(constants.get('CHAT_MSG_MIN_LEN')!.value);
const most = Number(constants.get('CHAT_MSG_MAX_LEN')!.value);

const own = remember('chatOwn', ({ world }) => ({
  last: 0,
  // On her first day she has enough to do.
  greeted: world.clock.dayOf(),
  read: {} as Record<number, number>,
}));

const unread = (player: Player, channel: ChatChannel): number =>
  linesOf(player, channel).filter(({ sendTime }) => sendTime > (own(player).read[channel] ?? 0)).length;

/** Players write plain text and nothing else, not too much and not too often. */
function checkLine(player: Player, msg: string, type: number): void {
  const now = player.world.clock.now();
  if (type !== ChatType.NormalMsg || !msg.trim() || !isTextFit(msg, least, most)) throw new Refusal('这句话发不出去');
  if (now < own(player).last + PAUSE) throw new Refusal('说得太快了，歇一会儿吧');
  own(player).last = now;
}

// People answer

function answerTo(text: string, random: () => number): string {
  const answers = topics.find(([about]) => about.test(text))?.[1] ?? smallTalk;
  return answers[Math.floor(random() * answers.length)]!;
}

const luck = (player: Player, time: number): (() => number) => dice(player.world.store.data.openTime, player.id, time);

interface Heard {
  readonly channel: ChatChannel;
  readonly from: number;
  readonly msg: string;
}

const answer = reaction('chatAnswer', (neighbour, { channel, from, msg }: Heard, time) => {
  const words = answerTo(msg, luck(neighbour, time));
  const player = neighbour.world.players.get(from);
  if (channel !== PRIVATE) say(neighbour, channel, { msg: words }, time);
  else if (player && areFriends(neighbour, player)) whisper(neighbour, player, words, time);
});

/** Somebody who is there and not played. */
function listener(player: Player, people: readonly Player[]): Player | undefined {
  const there = people.filter((one) => one.isNeighbour && presenceOf(one).online);
  return there[Math.floor(luck(player, player.world.clock.now())() * there.length)];
}

const strangersTo = ({ world, record }: Player): Player[] =>
  eldersOf(world).flatMap((elder) =>
    elder.record.serverId === record.serverId ? [] : everybody(world, elder.record.serverId),
  );

function speak(player: Player, channel: ChatChannel, msg: string): void {
  if (!OPEN_CHANNELS.includes(channel)) throw new Refusal('这里不能说话');
  say(player, channel, { msg });
  const { world, record } = player;
  const guild = guildOf(player);
  const people = () => {
    if (channel === FAR) return strangersTo(player);
    return channel === GUILD && guild ? membersOf(world, guild) : peopleOf(world, record.serverId);
  };
  const one = listener(player, people());
  if (one) answer(one, { channel, from: player.id, msg }, ANSWERED_WITHIN);
}

function speakTo(player: Player, partner: Player, msg: string): void {
  if (partner === player) throw new Refusal('不能和自己说话');
  checkWelcome(player, partner);
  whisper(player, partner, msg);
  answer(partner, { channel: PRIVATE, from: player.id, msg }, ANSWERED_WITHIN);
}

/** Whoever plays her a prank hits her older lines, too. */
function asSheIsNow({ world }: Player, sender: Line['sender']): Line['sender'] {
  const speaker = world.players.get(sender?.playerId ?? 0);
  return sender && speaker ? { ...sender, ...prankOn(speaker) } : sender;
}

export const handlers: Handlers = {
  [CmdCode.SendChat]: (player, { channel, type, msg, targetPlayerId }) => {
    checkLine(player, msg, type);
    if (channel === PRIVATE) speakTo(player, anyone(player.world, targetPlayerId), msg);
    else speak(player, channel, msg);
  },
  [CmdCode.GetChat]: (player, { channel }) => ({
    chats: linesOf(player, channel).map((line) => ({ ...line, sender: asSheIsNow(player, line.sender) })),
    lastReadInfos: [{ channel, notReadCount: unread(player, channel) }],
  }),
  [CmdCode.SetChatRead]: (player, { channel, sendTime }) => {
    own(player).read[channel] = Number(sendTime);
  },
  [CmdCode.GetPrivateChatTab]: (player) => ({ PrivateChatTabs: partnersOf(player) }),
  [CmdCode.GetPrivateChatInfo]: (player, { targetPlayerId }) => {
    const partner = anyone(player.world, targetPlayerId);
    return { targetChatPlayer: speakerOf(partner), privateChatInfos: whispersWith(player, partner) };
  },
  [CmdCode.ReadPrivateChat]: (player, { targetPlayerIds }) => {
    for (const id of targetPlayerIds) markRead(player, anyone(player.world, id));
  },
  [CmdCode.ClearPrivateChat]: (player, { targetPlayerId }) => {
    throwAway(player, anyone(player.world, targetPlayerId));
    return { targetPlayerId };
  },
};

// People talk

interface Talk {
  /** Up to when the street has talked. */
  until: number;
  talk: number;
  line: number;
  speakers: number[];
}

const street = rememberTogether(
  'talk',
  ({ world }): Talk => ({
    until: world.clock.now() - HOUR,
    talk: 0,
    line: 0,
    speakers: [],
  }),
);

/** The next line of a talk, or the first one of another. */
function talkOn(elder: Player, channel: ChatChannel, people: readonly Player[], time: number): void {
  const own = street(elder);
  const random = luck(elder, time);
  if (own.line >= talks[own.talk]!.length || own.speakers.length === 0) {
    own.talk = Math.floor(random() * talks.length);
    own.line = 0;
    const first = Math.floor(random() * people.length);
    own.speakers = talks[own.talk]!.map((_, i) => people[(first + 7 * i) % people.length]!.id);
  }
  const speaker = elder.world.players.get(own.speakers[own.line]!);
  const msg = talks[own.talk]![own.line++]!;
  if (speaker) say(speaker, channel, { msg }, time);
}

/** What was said while nobody listened; of that only as much as is kept. */
function turnsUntil(now: number, from: number, world: World): number[] {
  const turns: number[] = [];
  for (let time = from; ; ) {
    const hour = (time - world.clock.startOf(world.clock.dayOf(time))) / HOUR;
    time += hour < MORNING ? BY_NIGHT : BY_DAY;
    if (time > now) break;
    turns.push(time);
  }
  return turns.slice(-KEPT);
}

function talk(world: World): void {
  const now = world.clock.now();
  for (const elder of eldersOf(world)) {
    const own = street(elder);
    const { serverId } = elder.record;
    // Where nobody plays nobody would hear it.
    if (!world.played.some(({ record }) => record.serverId === serverId)) continue;
    const turns = turnsUntil(now, Math.max(own.until, now - DAY), world);
    if (turns.length === 0) continue;
    const neighbours = peopleOf(world, serverId).filter(({ isNeighbour }) => isNeighbour);
    const strangers = strangersTo(elder).filter(({ isNeighbour }) => isNeighbour);
    for (const time of turns) {
      talkOn(elder, STREET, neighbours, time);
      if (luck(elder, time)() < FAR_AWAY)
        say(strangers[time % strangers.length]!, FAR, { msg: opening(elder, time) }, time);
      own.until = time;
    }
  }
}

/** How a talk begins. */
const opening = (player: Player, time: number): string =>
  talks[Math.floor(luck(player, time + 1)() * talks.length)]![0]!;

/** Members say something in the guild's hall once a day. */
duty('guildTalk', DAY, (member, _, time) => say(member, GUILD, { msg: opening(member, time) }, time));

/** Every few hours somebody of the street has luck that all hear of. */
habit('luck', NEIGHBOURS * LUCK_EVERY, (neighbour, time) =>
  announce(neighbour, eNews.rarePartner, [neighbour.record.nickname], time),
);

/** A street that nobody has entered yet has had its luck, too. */
function rememberLuck(player: Player): void {
  if (linesOf(player, ChatChannel.System).length > 0) return;
  const now = player.world.clock.now();
  for (const [i, neighbour] of neighboursOf(player).slice(-3).entries()) {
    announce(neighbour, eNews.rarePartner, [neighbour.record.nickname], now - (3 - i) * LUCK_EVERY);
  }
}

/** Each day, at another hour, a friend writes by herself. */
function greet(world: World): void {
  const now = world.clock.now();
  const day = world.clock.dayOf();
  for (const player of world.played) {
    if (own(player).greeted === day) continue;
    const random = luck(player, day);
    if (now < world.clock.startOf(day) + (MORNING + 12 * random()) * HOUR) continue;
    own(player).greeted = day;
    const friends = friendsOf(player).filter(({ isNeighbour }) => isNeighbour);
    const friend = friends[Math.floor(random() * friends.length)];
    if (friend) whisper(friend, player, greetings[Math.floor(random() * greetings.length)]!);
  }
}

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    const grade = grades.get(player.record.identityRefId);
    if (what === 'grade' && grade) announce(player, eNews.grade, [player.record.nickname, grade.name]);
  });
  world.clock.each('slow', () => {
    talk(world);
    greet(world);
  });
  // Who comes in finds a street that has talked.
  world.events.on('entered', (player) => {
    rememberLuck(player);
    talk(world);
  });
}
