import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { formatAttachment, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { playersOnServer } from '#world/kit/people';
import { source } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { type Draft, LASTS, MORNINGS, WELCOME } from './letters';

/** When the postwoman comes. */
const MORNING = 7 * HOUR;
/** For who finds letters that would be gone already. */
const TIME_TO_READ = 7 * DAY;

enum State {
  Unread,
  Read,
  Received,
}

interface Letter {
  readonly emailId: number;
  readonly sendTime: number;
  expireTime: number;
  readonly title: string;
  readonly content: string;
  /** Goods as the design tables write them. */
  readonly attachment: string;
  /** Of the template with greeting and signature. */
  readonly emailRefId: number;
  state: State;
}

interface Letterbox {
  last: number;
  letters: Letter[];
  /** The day of the latest morning letter; on her first day she has enough to read. */
  morning: number;
}

const box = definePlayerState<Letterbox>('email', ({ world }) => ({
  last: 0,
  letters: [],
  morning: world.clock.dayOf(),
}));

function lettersOf(player: Player): Letter[] {
  const own = box(player);
  const now = player.world.clock.now();
  own.letters = own.letters.filter(({ expireTime }) => expireTime > now);
  return own.letters;
}

/** Puts a letter into the player's box. */
export function write(player: Player, emailRefId: number, title: string, content: string, attachment = ''): void {
  send(player, { from: emailRefId, title, content, attachment });
}

function send(player: Player, { from: emailRefId, title, content, attachment = '', lasts = LASTS }: Draft): void {
  const sendTime = player.world.clock.now();
  const emailId = ++box(player).last;
  const letter = { emailId, sendTime, expireTime: sendTime + lasts, title, content, attachment, emailRefId };
  box(player).letters.push({ ...letter, state: State.Unread });
  player.tell(CmdCode.EmailAddBc, { email: letter });
}

const isOpen = ({ attachment, state }: Letter): boolean => attachment !== '' && state !== State.Received;

/** The letter that was named; without a name, all that fit. */
function pick(player: Player, emailId: number, fits: (letter: Letter) => boolean): Letter[] {
  const letters = lettersOf(player).filter((letter) => (!emailId || letter.emailId === emailId) && fits(letter));
  if (emailId && letters.length === 0) throw new Refusal('这封邮件已经处理过了');
  return letters;
}

export const handlers: Handlers = {
  [CmdCode.EmailList]: (player) => ({ email: lettersOf(player) }),
  [CmdCode.EmailRead]: (player, { emailId }) => {
    for (const letter of pick(player, emailId, ({ state }) => state === State.Unread)) letter.state = State.Read;
    return { emailId };
  },
  [CmdCode.EmailReceive]: (player, { emailId }) => {
    const letters = pick(player, emailId, (letter) => isOpen(letter) || (!emailId && letter.state === State.Unread));
    const goods = mergeGoods(letters.filter(isOpen).flatMap(({ attachment }) => resolveGoods(attachment)));
    for (const letter of letters) letter.state = State.Received;
    return { receiveIds: letters.map((letter) => letter.emailId), reward: grant(player, goods) };
  },
  [CmdCode.EmailDelete]: (player, { emailId }) => {
    const gone = pick(player, emailId, (letter) => letter.state !== State.Unread && !isOpen(letter));
    box(player).letters = lettersOf(player).filter((letter) => !gone.includes(letter));
    return { deleteIds: gone.map((letter) => letter.emailId) };
  },
};

/** One letter a day, also for who comes only in the evening. */
function bringMorningLetter(player: Player): void {
  const { clock } = player.world;
  const own = box(player);
  const day = clock.dayOf();
  if (day <= own.morning || clock.now() < clock.startOf(day) + MORNING) return;
  own.morning = day;
  send(player, MORNINGS[day % MORNINGS.length]!);
}

/** What she left there, or had earned and gets in the month after, must not be gone before she could take it. */
function keepForHer(player: Player): void {
  const { offlineTime } = player.record;
  const until = player.world.clock.now() + TIME_TO_READ;
  for (const letter of box(player).letters) {
    const wasHers = Math.abs(letter.sendTime - offlineTime) < LASTS;
    if (wasHers && isOpen(letter)) letter.expireTime = Math.max(letter.expireTime, until);
  }
}

source('letters', { every: DAY, at: MORNING }, (elder) => {
  for (const player of playersOnServer(elder)) if (player.isOnline) bringMorningLetter(player);
});

export function start(world: World): void {
  world.events.on('created', (player) => {
    for (const draft of WELCOME) send(player, draft);
  });
  world.events.on('entered', keepForHer).on('entered', bringMorningLetter);
  world.events.on('owed', (player, title, goods) => {
    // It may have been a day or a week of an activity that goes on.
    write(player, 1, title, '时间到了，还没领的奖励都装进这封信里。', formatAttachment(goods));
  });
  world.events.on('happened', (player, what) => {
    if (what !== 'grade') return;
    write(player, 3, '头衔晋升贺信', '恭喜掌柜更上一层楼！随信附上衙门的一点心意。', '1_100002_30,1_200304_1');
  });
}
