import { write } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdGuildFeastStatus, TaskState } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import { dice } from '#world/kit/chance';
import { message, sendChat } from '#world/kit/chat';
import { grant, resolveGoods } from '#world/kit/goods';
import { defineGuildRoutine } from '#world/kit/guildLife';
import { defineGuildState, type Guild, membersOf, presidentOf, tellGuild } from '#world/kit/guilds';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { endOfFeast, momentOf, stageAt } from '../FeastRules';
import { guildFeastConfigRef, guildFeastTaskRef, guildFeastTimeRef } from '../tables';

export const config = loadRows(guildFeastConfigRef)[0]!;
export const stages = loadRows(guildFeastTimeRef);
export const dishes = loadRows(guildFeastTaskRef);

/**
 * Number of bots that enrol as candidates. `SHARE_OF_OTHERS` is the part of each dish that the guild's bots donate
 * together.
 */
const VOLUNTEERS = 3;
const SHARE_OF_OTHERS = 2 / 3;
/** Time after the opening within which all bots arrive. */
const ARRIVAL = 6 * MINUTE;
const CHEERS_EVERY = 2 * MINUTE;
const TOASTS = ['干杯！', '这道菜真香', '会长破费啦', '今晚的烟花真好看', '来来来，我敬大家一杯', '还有桂花糕吗？'];

export interface Candidate {
  readonly id: number;
  readonly votes: number;
}

/** A guild's feast of one week. What bots do is computed from the time, and isn't saved. */
export interface Feast {
  week: number;
  /** Ids of the players who enrolled, and the votes of players by candidate id. */
  enrolled: number[];
  votes: Record<number, number>;
  host: number;
  setOpen: boolean;
  openTime: number;
  /** Number of items that players donated, by dish id. */
  given: Record<number, number>;
  reminders: Record<number, number>;
  /** Ids of the players at the feast. */
  guests: number[];
}

const beginning = (week: number): Feast => ({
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
type FeastBefore = { readonly candidates?: readonly Candidate[] } | undefined;

export const feasts = defineGuildState('feast', ({ features }) => {
  const { candidates = [] } = (features['guild feast'] as FeastBefore) ?? {};
  return { ...beginning(0), enrolled: candidates.map(({ id }) => id) };
});

/** Time at which the current week began. Day 0 of the epoch was a Thursday. */
export const mondayOf = ({ clock }: World): number => clock.startOf(clock.dayOf() - ((clock.dayOf() + 3) % 7));
export const stageOf = (world: World): CmdGuildFeastStatus => stageAt(stages, mondayOf(world), world.clock.now());

export const isOn = ({ clock }: World, { openTime }: Feast): boolean =>
  openTime > 0 && openTime <= clock.now() && clock.now() < endOfFeast(openTime, config);

/** Returns this week's feast. Chooses the host and the opening time if they are overdue. */
export function feastOf(world: World, guild: Guild): Feast {
  const own = feasts(guild);
  const week = world.clock.weekOf();
  if (own.week !== week) Object.assign(own, beginning(week));
  if (!own.host && stageOf(world) > CmdGuildFeastStatus.Guild_Feast_Vote) elect(world, guild, own);
  const usual = momentOf(mondayOf(world), config.defaultOpenTime);
  if (!own.setOpen && world.clock.now() >= usual) openAt(world, guild, own, usual);
  return own;
}

// Host

const othersOf = (world: World, guild: Guild): Player[] =>
  membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);

const luckOf = ({ week }: Feast, { id }: Player, what: string | number): number => dice('feast', what, week, id)();

/**
 * Candidates for host, most votes first. A few bots enrol on Monday morning, and each bot votes at some time on
 * Tuesday.
 */
export function candidatesOf(world: World, guild: Guild, own: Feast): Candidate[] {
  const [now, monday] = [world.clock.now(), mondayOf(world)];
  const others = othersOf(world, guild);
  const volunteers = [...others]
    .sort((a, b) => luckOf(own, a, 'shy') - luckOf(own, b, 'shy'))
    .filter((_, i) => i < VOLUNTEERS && monday + (8 + i) * HOUR <= now);
  const all = [...new Set([...volunteers.map(({ id }) => id), ...own.enrolled])].filter((id) => id in guild.members);
  const tuesday = momentOf(monday, stages[0]!.endTime);
  const chosen = others
    .filter((one) => tuesday + (8 + 15 * luckOf(own, one, 'hour')) * HOUR <= now)
    .flatMap((one) => [...all].sort((a, b) => luckOf(own, one, a) - luckOf(own, one, b)).slice(0, config.voteNum));
  return all
    .map((id) => ({ id, votes: (own.votes[id] ?? 0) + chosen.filter((one) => one === id).length }))
    .sort((a, b) => b.votes - a.votes);
}

/** Makes the candidate with the most votes the host or, without candidates, the guild's president. */
export function elect(world: World, guild: Guild, own: Feast): void {
  own.host = candidatesOf(world, guild, own)[0]?.id ?? presidentOf(world, guild).id;
  tellGuild(world, guild, CmdCode.GuildFeastHostChangeBc, { host: guestOf(requirePlayer(world, own.host)) });
}

export function openAt(world: World, guild: Guild, own: Feast, openTime: number): void {
  Object.assign(own, { setOpen: true, openTime });
  tellGuild(world, guild, CmdCode.GuildFeastSetTimeBc, { setOpen: true, openTime });
}

// Guests

const arrivalOf = (own: Feast, one: Player): number => own.openTime + luckOf(own, one, 'way') * ARRIVAL;

/** Members at the feast. Bots arrive one after another. */
export function guestsOf(world: World, guild: Guild, own: Feast): Player[] {
  const hasCome = (one: Player): boolean =>
    one.isNeighbour ? arrivalOf(own, one) <= world.clock.now() : own.guests.includes(one.id);
  return isOn(world, own) ? membersOf(world, guild).filter(hasCome) : [];
}

export const tellGuest = (guild: Guild, player: Player, enter: boolean): void =>
  tellGuild(player.world, guild, CmdCode.GuildFeastEnterOrLeaveBc, { enter, player: guestOf(player) });

export function guestOf(player: Player) {
  const { playerId, nickname, playerPersonality, vipLevel } = publicProfile(player);
  return { playerId, nickname, playerPersonality, vipLevel };
}

export function fire(world: World, own: Feast, from: Player, count: number): void {
  for (const guest of own.guests.map((id) => requirePlayer(world, id))) {
    const reward = guest === from ? [] : grant(guest, resolveGoods(config.fireworksSeeReward));
    guest.tell(CmdCode.GuildFeastFireworkBc, { player: guestOf(from), count, reward });
  }
}

// Dishes

type Dish = (typeof dishes)[number];

export function progressOf(world: World, guild: Guild, own: Feast, { refId, count }: Dish): number {
  const monday = mondayOf(world);
  const [, begin = 0, end = 0] = stages.map(({ endTime }) => momentOf(monday, endTime));
  const passed = Math.min(1, Math.max(0, (world.clock.now() - begin) / (end - begin)));
  const others = othersOf(world, guild).length > 0 ? Math.floor(count * SHARE_OF_OTHERS * passed) : 0;
  return others + (own.given[refId] ?? 0);
}

export function taskOf(world: World, guild: Guild, own: Feast, dish: Dish) {
  const progress = progressOf(world, guild, own, dish);
  return { refId: dish.refId, progress, state: progress >= dish.count ? TaskState.Achieved : TaskState.Accepted };
}

export const tasksOf = (world: World, guild: Guild, own: Feast) =>
  dishes.map((dish) => taskOf(world, guild, own, dish));

export const tellTasks = (world: World, guild: Guild, own: Feast): void =>
  tellGuild(world, guild, CmdCode.GuildFeastTaskBc, { tasks: tasksOf(world, guild, own) });

// Scheduled events

/**
 * Feasts begin and end on the full hour. The infinite `reach` rewards every host, however long the server was stopped.
 */
defineGuildRoutine('feasts', { every: HOUR, reach: Number.POSITIVE_INFINITY }, (world, guild) => {
  const now = world.clock.now();
  const last = feasts(guild);
  if (last.host && endOfFeast(last.openTime, config) === now) thank(requirePlayer(world, last.host));
  const { host, openTime } = feastOf(world, guild);
  if (openTime === now)
    sendChat(requirePlayer(world, host), ChatChannel.Guild, message(eGameServerMsgRefId.guildFeastOpen));
});

/** Broadcasts the donations of the bots, which grow with time. */
defineGuildRoutine('dishes', { every: HOUR, reach: HOUR }, (world, guild) => {
  if (stageOf(world) === CmdGuildFeastStatus.Guild_Feast_Task) tellTasks(world, guild, feastOf(world, guild));
});

function thank(host: Player): void {
  if (host.isNeighbour) return;
  write(host, 1, '宴席圆满', '大家都说这场宴席办得体面，这是商会给主人的谢礼。', config.feastHostReward);
}

/** Announces bots that have arrived. While a player is at the feast, a bot also sets off fireworks or chats. */
defineGuildRoutine('cheers', { every: CHEERS_EVERY, reach: CHEERS_EVERY }, (world, guild, random) => {
  const own = feasts(guild);
  if (!isOn(world, own)) return;
  const now = world.clock.now();
  const others = othersOf(world, guild);
  for (const one of others) {
    const came = arrivalOf(own, one);
    if (now - CHEERS_EVERY < came && came <= now) tellGuest(guild, one, true);
  }
  const one = pickRandom(others, random);
  if (!one || own.guests.length === 0) return;
  if (random() < 0.5) fire(world, own, one, 1 + Math.floor(3 * random()));
  else sendChat(one, ChatChannel.Guild, { msg: pickRandom(TOASTS, random)! });
});
