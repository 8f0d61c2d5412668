import { sendMail } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdGuildFeastStatus, TaskState } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { grant, resolveGoods } from '#world/kit/goods';
import { defineRepeatingGuildEvent } from '#world/kit/guildLife';
import { broadcastToGuild, defineGuildState, type Guild, membersOf, presidentOf } from '#world/kit/guilds';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { endOfFeast, feastStageAt, timeInWeek } from '../FeastRules';
import { guildFeastConfigRef, guildFeastTaskRef, guildFeastTimeRef } from '../tables';

export const feastConfig = loadRows(guildFeastConfigRef)[0]!;
export const feastStageRows = loadRows(guildFeastTimeRef);
/** Dishes of the guild feast. Members donate items for each of them. */
export const dishRows = loadRows(guildFeastTaskRef);

/** Number of bots that run for host of the feast. `BOT_SHARE`: share of the items for a dish that bots donate. */
const BOT_CANDIDATES = 3;
const BOT_SHARE = 2 / 3;
/** All bots arrive at the guild feast within this time after its opening. */
const ARRIVAL_TIME = 6 * MINUTE;
const CHEERS_EVERY = 2 * MINUTE;
const TOASTS = ['干杯！', '这道菜真香', '会长破费啦', '今晚的烟花真好看', '来来来，我敬大家一杯', '还有桂花糕吗？'];

export interface HostCandidate {
  readonly id: number;
  readonly votes: number;
}

/** A guild's feast of one week. Contains only actions of real players: those of bots are computed when needed. */
export interface Feast {
  week: number;
  /**
   * `enrolled` contains the ids of the players who are candidates for host; `votes` is the number of votes by real
   * players for each candidate id.
   */
  enrolled: number[];
  votes: Record<number, number>;
  host: number;
  setOpen: boolean;
  openTime: number;
  /** Number of items that players donated, by dish id. */
  given: Record<number, number>;
  reminders: Record<number, number>;
  /** Ids of the players who have entered the feast and not left it. */
  guests: number[];
}

const createFeast = (week: number): Feast => ({
  week,
  enrolled: [],
  votes: {},
  host: 0,
  setOpen: false,
  openTime: 0,
  given: {},
  reminders: {},
  guests: [],
});

/** Format of older saves, whose `candidates` include bots. */
type LegacyFeast = { readonly candidates?: readonly HostCandidate[] } | undefined;

/** Last saved feast of a guild, which can be from an earlier week. Use `currentFeast` for this week's feast. */
export const savedFeastOf = defineGuildState('feast', ({ features }) => {
  const { candidates = [] } = (features['guild feast'] as LegacyFeast) ?? {};
  return { ...createFeast(0), enrolled: candidates.map(({ id }) => id) };
});

/** Time at which the current week began. Day 0 of the epoch was a Thursday. */
export const startOfWeek = ({ clock }: World): number => clock.startOf(clock.dayOf() - ((clock.dayOf() + 3) % 7));
/** Stage of the current week's guild feast. The same for all guilds. */
export const feastStage = (world: World): CmdGuildFeastStatus =>
  feastStageAt(feastStageRows, startOfWeek(world), world.clock.now());

/** Whether the guild's feast is taking place now. */
export const isGuildFeastOpen = ({ clock }: World, { openTime }: Feast): boolean =>
  openTime > 0 && openTime <= clock.now() && clock.now() < endOfFeast(openTime, feastConfig);

/** Returns this week's feast. If due, elects the host or sets the default opening time. */
export function currentFeast(world: World, guild: Guild): Feast {
  const own = savedFeastOf(guild);
  const week = world.clock.weekOf();
  if (own.week !== week) Object.assign(own, createFeast(week));
  if (!own.host && feastStage(world) > CmdGuildFeastStatus.Guild_Feast_Vote) electHost(world, guild, own);
  const usual = timeInWeek(startOfWeek(world), feastConfig.defaultOpenTime);
  if (!own.setOpen && world.clock.now() >= usual) setOpeningTime(world, guild, own, usual);
  return own;
}

const botsInGuild = (world: World, guild: Guild): Player[] =>
  membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);

const fixedRandom = ({ week }: Feast, { id }: Player, what: string | number): number =>
  createSeededRandom('feast', what, week, id)();

/** Candidates for the feast's host, most votes first. Bots enrol on Monday and vote on Tuesday. */
export function candidatesOf(world: World, guild: Guild, own: Feast): HostCandidate[] {
  const [now, monday] = [world.clock.now(), startOfWeek(world)];
  const others = botsInGuild(world, guild);
  const volunteers = [...others]
    .sort((a, b) => fixedRandom(own, a, 'shy') - fixedRandom(own, b, 'shy'))
    .filter((_, i) => i < BOT_CANDIDATES && monday + (8 + i) * HOUR <= now);
  const all = [...new Set([...volunteers.map(({ id }) => id), ...own.enrolled])].filter((id) => id in guild.members);
  const tuesday = timeInWeek(monday, feastStageRows[0]!.endTime);
  const chosen = others
    .filter((one) => tuesday + (8 + 15 * fixedRandom(own, one, 'hour')) * HOUR <= now)
    .flatMap((one) =>
      [...all].sort((a, b) => fixedRandom(own, one, a) - fixedRandom(own, one, b)).slice(0, feastConfig.voteNum),
    );
  return all
    .map((id) => ({ id, votes: (own.votes[id] ?? 0) + chosen.filter((one) => one === id).length }))
    .sort((a, b) => b.votes - a.votes);
}

/** Elects the candidate with the most votes as host. Without candidates, the guild's president becomes the host. */
export function electHost(world: World, guild: Guild, own: Feast): void {
  own.host = candidatesOf(world, guild, own)[0]?.id ?? presidentOf(world, guild).id;
  broadcastToGuild(world, guild, CmdCode.GuildFeastHostChangeBc, { host: guestVO(requirePlayer(world, own.host)) });
}

/** Sets the time at which the feast begins, and notifies the members. */
export function setOpeningTime(world: World, guild: Guild, own: Feast, openTime: number): void {
  Object.assign(own, { setOpen: true, openTime });
  broadcastToGuild(world, guild, CmdCode.GuildFeastSetTimeBc, { setOpen: true, openTime });
}

const arrivalOf = (own: Feast, one: Player): number => own.openTime + fixedRandom(own, one, 'way') * ARRIVAL_TIME;

/** Players at the feast. Leaves out those who have closed the game without leaving the feast. */
const playersAtFeast = (world: World, { guests }: Feast): Player[] =>
  guests.map((id) => requirePlayer(world, id)).filter(({ isOnline }) => isOnline);

/** Members at the feast. Bots arrive one after another. */
export function guestsOf(world: World, guild: Guild, own: Feast): Player[] {
  const players = playersAtFeast(world, own);
  const hasCome = (one: Player): boolean =>
    one.isNeighbour ? arrivalOf(own, one) <= world.clock.now() : players.includes(one);
  return isGuildFeastOpen(world, own) ? membersOf(world, guild).filter(hasCome) : [];
}

/**
 * Notifies the members that a player has entered the feast or, with `enter` false, left it. Players who went offline
 * don't hear of it themselves: otherwise their own seat would be empty when they come back.
 */
function broadcastGuest(guild: Guild, player: Player, enter: boolean): void {
  for (const member of membersOf(player.world, guild)) {
    if (member === player && !player.isOnline) continue;
    member.tell(CmdCode.GuildFeastEnterOrLeaveBc, { enter, player: guestVO(player) });
  }
}

/** Guests of each guild's feast, as the guild's members see them on their screens. */
const shownPlayers = new WeakMap<Guild, readonly Player[]>();

/** Notifies the members which guests have come or gone since the last call. Guests who are offline count as gone. */
export function broadcastGuests(world: World, guild: Guild): void {
  const shown = shownPlayers.get(guild) ?? [];
  const present = playersAtFeast(world, savedFeastOf(guild));
  shownPlayers.set(guild, present);
  for (const one of shown) if (!present.includes(one)) broadcastGuest(guild, one, false);
  for (const one of present) if (!shown.includes(one)) broadcastGuest(guild, one, true);
}

/** Broadcasts which guests have gone offline or come back. */
defineRepeatingGuildEvent('guests', { every: MINUTE, reach: MINUTE }, (world, guild) => {
  if (isGuildFeastOpen(world, savedFeastOf(guild))) broadcastGuests(world, guild);
});

export function guestVO(player: Player) {
  const { playerId, nickname, playerPersonality, vipLevel } = publicProfile(player);
  return { playerId, nickname, playerPersonality, vipLevel };
}

/** Notifies all guests at the feast of a player's fireworks, and rewards the other guests. */
export function setOffFireworks(world: World, own: Feast, from: Player, count: number): void {
  for (const guest of playersAtFeast(world, own)) {
    const reward = guest === from ? [] : grant(guest, resolveGoods(feastConfig.fireworksSeeReward));
    guest.tell(CmdCode.GuildFeastFireworkBc, { player: guestVO(from), count, reward });
  }
}

type Dish = (typeof dishRows)[number];

/** Number of items donated for a dish, including the simulated donations of bots. */
export function countDonatedItems(world: World, guild: Guild, own: Feast, { refId, count }: Dish): number {
  const monday = startOfWeek(world);
  const [, begin = 0, end = 0] = feastStageRows.map(({ endTime }) => timeInWeek(monday, endTime));
  const passed = Math.min(1, Math.max(0, (world.clock.now() - begin) / (end - begin)));
  const others = botsInGuild(world, guild).length > 0 ? Math.floor(count * BOT_SHARE * passed) : 0;
  return others + (own.given[refId] ?? 0);
}

/** Response data with the donations for a dish: the number of items, and whether they are enough. */
export function dishTask(world: World, guild: Guild, own: Feast, dish: Dish) {
  const progress = countDonatedItems(world, guild, own, dish);
  return { refId: dish.refId, progress, state: progress >= dish.count ? TaskState.Achieved : TaskState.Accepted };
}

/** Response data with the donations for all dishes. */
export const dishTasks = (world: World, guild: Guild, own: Feast) =>
  dishRows.map((dish) => dishTask(world, guild, own, dish));

export const broadcastDonations = (world: World, guild: Guild, own: Feast): void =>
  broadcastToGuild(world, guild, CmdCode.GuildFeastTaskBc, { tasks: dishTasks(world, guild, own) });

/**
 * Announces feasts that begin, and rewards the hosts of feasts that end. Both happen on the full hour. The infinite
 * `reach` makes up for all runs that were missed while the server was off.
 */
defineRepeatingGuildEvent('feasts', { every: HOUR, reach: Number.POSITIVE_INFINITY }, (world, guild) => {
  const now = world.clock.now();
  const last = savedFeastOf(guild);
  if (last.host && endOfFeast(last.openTime, feastConfig) === now) mailHostReward(requirePlayer(world, last.host));
  const { host, openTime } = currentFeast(world, guild);
  if (openTime === now)
    sendChat(requirePlayer(world, host), ChatChannel.Guild, createTemplateMessage(eGameServerMsgRefId.guildFeastOpen));
});

/** Broadcasts the donations of the bots, which grow with time. */
defineRepeatingGuildEvent('dishes', { every: HOUR, reach: HOUR }, (world, guild) => {
  if (feastStage(world) === CmdGuildFeastStatus.Guild_Feast_Task)
    broadcastDonations(world, guild, currentFeast(world, guild));
});

function mailHostReward(host: Player): void {
  if (host.isNeighbour) return;
  sendMail(host, 1, '宴席圆满', '大家都说这场宴席办得体面，这是商会给主人的谢礼。', feastConfig.feastHostReward);
}

/** Broadcasts which bots have arrived at the feast. While a player is there, a bot also sets off fireworks or chats. */
defineRepeatingGuildEvent('cheers', { every: CHEERS_EVERY, reach: CHEERS_EVERY }, (world, guild, random) => {
  const own = savedFeastOf(guild);
  if (!isGuildFeastOpen(world, own)) return;
  const now = world.clock.now();
  const others = botsInGuild(world, guild);
  for (const one of others) {
    const came = arrivalOf(own, one);
    if (now - CHEERS_EVERY < came && came <= now) broadcastGuest(guild, one, true);
  }
  const one = pickRandom(others, random);
  if (!one || playersAtFeast(world, own).length === 0) return;
  if (random() < 0.5) setOffFireworks(world, own, one, 1 + Math.floor(3 * random()));
  else sendChat(one, ChatChannel.Guild, { msg: pickRandom(TOASTS, random)! });
});
