import { endOfFeast, momentOf, stageAt } from '#features/guildFeast/FeastRules';
import { guildFeastConfigRef, guildFeastTaskRef, guildFeastTimeRef } from '#features/guildFeast/tables';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, type CmdGuildFeastStatus, TaskState } from '#protocol/net';
import { HOUR, MINUTE } from '../Clock';
import { dice } from '../kit/chance';
import { message, say } from '../kit/chat';
import { goodsOf, grant } from '../kit/goods';
import { type Guild, guildOf, membersOf, playedGuilds, presidentOf, rememberGuild, tellGuild } from '../kit/guilds';
import { anyone, cardOf } from '../kit/people';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { write } from './email';

export const config = tableOf(guildFeastConfigRef)[0]!;
export const stages = tableOf(guildFeastTimeRef);
export const dishes = tableOf(guildFeastTaskRef);

/** Members who enrol by themselves, and what all of them together give for a dish. */
const VOLUNTEERS = 3;
const SHARE_OF_OTHERS = 2 / 3;
/** Until everybody has come. */
const ARRIVAL = 6 * MINUTE;
const TOASTS = ['干杯！', '这道菜真香', '会长破费啦', '今晚的烟花真好看', '来来来，我敬大家一杯', '还有桂花糕吗？'];

export interface Candidate {
  readonly id: number;
  votes: number;
}

/** One week's feast of a guild. */
export interface Feast {
  week: number;
  /** What members do by themselves was done until then. */
  until: number;
  candidates: Candidate[];
  host: number;
  setOpen: boolean;
  openTime: number;
  /** What players gave, by dish. */
  given: Record<number, number>;
  /** How full the dishes were when members heard of them. */
  told: readonly number[];
  reminders: Record<number, number>;
  guests: number[];
}

const beginning = (week: number, until: number): Feast => ({
  week,
  until,
  candidates: [],
  host: 0,
  setOpen: false,
  openTime: 0,
  given: {},
  told: [],
  reminders: {},
  guests: [],
});

export const feasts = rememberGuild('feast', () => beginning(0, 0));

/** Day 0 of the epoch was a Thursday. */
export const mondayOf = ({ clock }: World): number => clock.startOf(clock.dayOf() - ((clock.dayOf() + 3) % 7));
export const stageOf = (world: World): CmdGuildFeastStatus => stageAt(stages, mondayOf(world), world.clock.now());

// What members do by themselves

interface Turn {
  readonly time: number;
  act(): void;
}

const othersOf = (world: World, guild: Guild): Player[] =>
  membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour);

const luckOf = (own: Feast, { id }: Player, what: string) => dice('feast', what, own.week, id);

/** Three enrol on Monday, everybody votes on Tuesday, and on Sunday the hall opens at the latest at the usual time. */
function weekdays(world: World, guild: Guild, own: Feast): Turn[] {
  const others = othersOf(world, guild);
  const monday = mondayOf(world);
  const volunteers = [...others].sort((a, b) => luckOf(own, a, 'shy')() - luckOf(own, b, 'shy')()).slice(0, VOLUNTEERS);
  const [applied = 0, voted = 0] = stages.map(({ endTime }) => momentOf(monday, endTime));
  return [
    ...volunteers.map((one, i) => ({ time: monday + (8 + i) * HOUR, act: () => enrol(own, one) })),
    ...others.map((one) => ({
      time: applied + 8 * HOUR + luckOf(own, one, 'hour')() * 15 * HOUR,
      act: () => voteFreely(own, one),
    })),
    { time: voted, act: () => elect(world, guild, own) },
    {
      time: momentOf(monday, config.defaultOpenTime),
      act: () => void (own.setOpen || openAt(world, guild, own, momentOf(monday, config.defaultOpenTime))),
    },
  ];
}

/** Guests come one after the other, talk, and light fireworks. */
function evening(world: World, guild: Guild, own: Feast): Turn[] {
  if (!own.openTime) return [];
  const others = othersOf(world, guild);
  const end = endOfFeast(own.openTime, config);
  const turns: Turn[] = others.map((one) => ({
    time: own.openTime + 1 + luckOf(own, one, 'way')() * ARRIVAL,
    act: () => arrive(world, guild, own, one),
  }));
  for (let time = own.openTime + ARRIVAL / 2, i = 0; time < end; time += 2 * MINUTE, i++) {
    const one = others[i % Math.max(1, others.length)];
    if (one) turns.push({ time, act: () => cheer(world, guild, own, one, time, i) });
  }
  const host = world.players.get(own.host);
  turns.push(
    { time: own.openTime, act: () => host && callIn(host, own.openTime) },
    { time: end, act: () => finish(own, host) },
  );
  return turns;
}

export function enrol(own: Feast, { id }: Player): Candidate {
  const candidate = { id, votes: 0 };
  own.candidates.push(candidate);
  return candidate;
}

function voteFreely(own: Feast, one: Player): void {
  const luck = luckOf(own, one, 'choice');
  const order = [...own.candidates]
    .map((candidate) => ({ candidate, liked: luck() }))
    .sort((a, b) => b.liked - a.liked);
  for (const { candidate } of order.slice(0, config.voteNum)) candidate.votes++;
}

export const byVotes = ({ candidates }: Feast): Candidate[] => [...candidates].sort((a, b) => b.votes - a.votes);

/** Who was chosen may have left: the next one takes her place, and in the end the president. */
function elect(world: World, guild: Guild, own: Feast): void {
  own.host = byVotes(own).find(({ id }) => id in guild.members)?.id ?? presidentOf(world, guild).id;
  tellGuild(world, guild, CmdCode.GuildFeastHostChangeBc, { host: guestOf(anyone(world, own.host)) });
}

export function openAt(world: World, guild: Guild, own: Feast, openTime: number): void {
  Object.assign(own, { setOpen: true, openTime });
  tellGuild(world, guild, CmdCode.GuildFeastSetTimeBc, { setOpen: true, openTime });
}

export function arrive(world: World, guild: Guild, own: Feast, player: Player): void {
  if (own.guests.includes(player.id)) return;
  own.guests.push(player.id);
  tellGuild(world, guild, CmdCode.GuildFeastEnterOrLeaveBc, { enter: true, player: guestOf(player) });
}

/** Nobody makes a noise for herself alone. */
function cheer(world: World, guild: Guild, own: Feast, one: Player, time: number, turn: number): void {
  if (time < world.clock.now() - 2 * MINUTE || presentPlayers(world, own).length === 0) return;
  if (turn % 2) fire(world, own, one, 1 + (turn % 3));
  else if (one.id in guild.members) say(one, ChatChannel.Guild, { msg: TOASTS[(turn / 2) % TOASTS.length]! }, time);
}

function callIn(host: Player, time: number): void {
  if (guildOf(host)) say(host, ChatChannel.Guild, message(eGameServerMsgRefId.guildFeastOpen), time);
}

function finish(own: Feast, host: Player | undefined): void {
  own.guests = [];
  if (!host || host.isNeighbour) return;
  write(host, 1, '宴席圆满', '大家都说这场宴席办得体面，这是商会给主人的谢礼。', config.feastHostReward);
}

const presentPlayers = (world: World, { guests }: Feast): Player[] =>
  guests.flatMap((id) => world.players.get(id) ?? []).filter(({ isNeighbour }) => !isNeighbour);

export function fire(world: World, own: Feast, from: Player, count: number): void {
  for (const guest of presentPlayers(world, own)) {
    const reward = guest === from ? [] : grant(guest, goodsOf(config.fireworksSeeReward));
    guest.tell(CmdCode.GuildFeastFireworkBc, { player: guestOf(from), count, reward });
  }
}

/** The feast as it is now: whatever members did meanwhile has been done. */
export function feastOf(world: World, guild: Guild): Feast {
  const own = feasts(guild);
  const [week, now] = [world.clock.weekOf(), world.clock.now()];
  if (own.week !== week) {
    // Who was chosen is thanked, also when nobody looked in on the evening.
    const isOpen = !own.openTime || own.until < endOfFeast(own.openTime, config);
    if (isOpen) finish(own, world.players.get(own.host));
    Object.assign(own, beginning(week, mondayOf(world)));
  }
  const from = own.until;
  own.until = now;
  for (const part of [weekdays, evening]) {
    const turns = part(world, guild, own).filter(({ time }) => from < time && time <= now);
    for (const { act } of turns.sort((a, b) => a.time - b.time)) act();
  }
  if (own.host && !(own.host in guild.members)) elect(world, guild, own);
  const full = dishes.map((dish) => progressOf(world, guild, own, dish));
  if (own.told.length > 0 && full.some((count, i) => count !== own.told[i])) {
    tellGuild(world, guild, CmdCode.GuildFeastTaskBc, { tasks: tasksOf(world, guild, own) });
  }
  own.told = full;
  return own;
}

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

export function guestOf(player: Player) {
  const { playerId, nickname, playerPersonality, vipLevel } = cardOf(player);
  return { playerId, nickname, playerPersonality, vipLevel };
}

export function start(world: World): void {
  world.clock.each('slow', () => {
    for (const guild of playedGuilds(world)) feastOf(world, guild);
  });
}
