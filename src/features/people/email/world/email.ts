import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { formatAttachment, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { playersOnServer } from '#world/kit/people';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { MAIL_LIFETIME, type MailDraft, MORNING_MAILS, WELCOME_MAILS } from './letters';

const MORNING_MAIL_TIME = 7 * HOUR;
/** Minimum time after each login before a mail with unclaimed attachments expires. */
const MIN_TIME_TO_CLAIM = 7 * DAY;

enum State {
  Unread,
  Read,
  Received,
}

interface Mail {
  readonly emailId: number;
  readonly sendTime: number;
  expireTime: number;
  readonly title: string;
  readonly content: string;
  /** Attached goods: "type_id_count,…". The type of items is 1. */
  readonly attachment: string;
  /** Row of `MailRef` that contains the mail's greeting and signature. */
  readonly emailRefId: number;
  state: State;
}

interface Mailbox {
  last: number;
  letters: Mail[];
  /** Game day of the latest morning mail. Starts as the registration day, when players get welcome mails instead. */
  morning: number;
}

const mailbox = definePlayerState<Mailbox>('email', ({ world }) => ({
  last: 0,
  letters: [],
  morning: world.clock.dayOf(),
}));

function mailsOf(player: Player): Mail[] {
  const own = mailbox(player);
  const now = player.world.clock.now();
  own.letters = own.letters.filter(({ expireTime }) => expireTime > now);
  return own.letters;
}

/** Sends an in-game mail. `emailRefId` selects the greeting and signature; `attachment` is "1_id_count,…". */
export function sendMail(player: Player, emailRefId: number, title: string, content: string, attachment = ''): void {
  sendDraft(player, { from: emailRefId, title, content, attachment });
}

function sendDraft(
  player: Player,
  { from: emailRefId, title, content, attachment = '', lasts = MAIL_LIFETIME }: MailDraft,
): void {
  const sendTime = player.world.clock.now();
  const emailId = ++mailbox(player).last;
  const letter = { emailId, sendTime, expireTime: sendTime + lasts, title, content, attachment, emailRefId };
  mailbox(player).letters.push({ ...letter, state: State.Unread });
  player.tell(CmdCode.EmailAddBc, { email: letter });
}

const isClaimable = ({ attachment, state }: Mail): boolean => attachment !== '' && state !== State.Received;

/**
 * Returns all mails that pass `fits` or, if `emailId` isn't 0, only the mail with this id. Throws a refusal if that
 * mail is missing or doesn't pass.
 */
function selectMails(player: Player, emailId: number, fits: (letter: Mail) => boolean): Mail[] {
  const letters = mailsOf(player).filter((letter) => (!emailId || letter.emailId === emailId) && fits(letter));
  if (emailId && letters.length === 0) throw new Refusal('这封邮件已经处理过了');
  return letters;
}

export const requestHandlers: Handlers = {
  [CmdCode.EmailList]: (player) => ({ email: mailsOf(player) }),
  [CmdCode.EmailRead]: (player, { emailId }) => {
    for (const letter of selectMails(player, emailId, ({ state }) => state === State.Unread)) letter.state = State.Read;
    return { emailId };
  },
  [CmdCode.EmailReceive]: (player, { emailId }) => {
    const letters = selectMails(
      player,
      emailId,
      (letter) => isClaimable(letter) || (!emailId && letter.state === State.Unread),
    );
    const goods = mergeGoods(letters.filter(isClaimable).flatMap(({ attachment }) => resolveGoods(attachment)));
    for (const letter of letters) letter.state = State.Received;
    return { receiveIds: letters.map((letter) => letter.emailId), reward: grant(player, goods) };
  },
  [CmdCode.EmailDelete]: (player, { emailId }) => {
    const gone = selectMails(player, emailId, (letter) => letter.state !== State.Unread && !isClaimable(letter));
    mailbox(player).letters = mailsOf(player).filter((letter) => !gone.includes(letter));
    return { deleteIds: gone.map((letter) => letter.emailId) };
  },
};

/**
 * Sends today's morning mail, unless the player already got one. Also runs at login, for players who were offline in
 * the morning.
 */
function sendMorningMail(player: Player): void {
  const { clock } = player.world;
  const own = mailbox(player);
  const day = clock.dayOf();
  if (day <= own.morning || clock.now() < clock.startOf(day) + MORNING_MAIL_TIME) return;
  own.morning = day;
  sendDraft(player, MORNING_MAILS[day % MORNING_MAILS.length]!);
}

/**
 * Called at login. Gives the player at least 7 days to claim attachments, even if the mail expired while the player was
 * offline. Applies only to mails that were sent within 30 days before or after the last logout.
 */
function extendUnclaimedMails(player: Player): void {
  const { offlineTime } = player.record;
  const until = player.world.clock.now() + MIN_TIME_TO_CLAIM;
  for (const letter of mailbox(player).letters) {
    const wasHers = Math.abs(letter.sendTime - offlineTime) < MAIL_LIFETIME;
    if (wasHers && isClaimable(letter)) letter.expireTime = Math.max(letter.expireTime, until);
  }
}

defineRepeatingEvent('letters', { every: DAY, at: MORNING_MAIL_TIME }, (elder) => {
  for (const player of playersOnServer(elder)) if (player.isOnline) sendMorningMail(player);
});

export function start(world: World): void {
  world.events.on('created', (player) => {
    for (const draft of WELCOME_MAILS) sendDraft(player, draft);
  });
  world.events.on('entered', extendUnclaimedMails).on('entered', sendMorningMail);
  world.events.on('owed', (player, title, goods) => {
    // Unclaimed rewards can be for a single day of an activity, so the text must not say that the activity is over.
    sendMail(player, 1, title, '时间到了，还没领的奖励都装进这封信里。', formatAttachment(goods));
  });
  world.events.on('happened', (player, what) => {
    if (what !== 'grade') return;
    sendMail(player, 3, '头衔晋升贺信', '你的头衔升了一级！随信附上衙门的一点心意。', '1_100002_30,1_200304_1');
  });
}
