import { eAttributeType } from '#framework/enums/talents';
import { InvestState } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import { defineAreaState, definePlayerState } from '#world/kit/defineState';
import { type Guild, guildOf, guildsAcross, isPlayed, membersOf } from '#world/kit/guilds';
import { attributeOf, talentOf, talentsOf } from '#world/kit/partners';
import { isTownsfolk } from '#world/kit/people';
import type { Place } from '#world/kit/ranks';
import { refill, type Supply } from '#world/kit/refill';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import { serversInArea, youngestOpensAt } from '#world/servers';
import type { World } from '#world/world';
import { InvestRefMgr } from '../../InvestRefMgr';
import { isBlessed, type Town } from '../../InvestRules';

/** A team that stands on a point, with what it still has and what it has gathered. */
export interface Hold {
  readonly player: number;
  readonly guild: number;
  /** Counts from 1. */
  readonly team: number;
  readonly partners: readonly number[];
  coin: number;
  readonly since: number;
  /** Paid and gathered up to this time. */
  last: number;
  goods: number;
}

export interface Battle {
  readonly pointId: number;
  readonly attacker: number;
  readonly holder: number;
  readonly atkCoin: number;
  readonly atkLossCoin: number;
  readonly defCoin: number;
  readonly defLossCoin: number;
  readonly win: boolean;
  readonly time: number;
}

/** What became of a week. Those who stand in it are paid, wherever they are by then. */
export interface Result {
  readonly week: number;
  readonly players: readonly Place[];
  readonly guilds: readonly GuildPlace[];
  isPaid: boolean;
}

export interface GuildPlace {
  readonly id: number;
  readonly score: number;
  readonly name: string;
  readonly badge: number;
  readonly server: number;
  readonly leader: number;
  readonly members: readonly number[];
}

interface War {
  /** The day and the minute that were lived last, and the state that everybody heard of. */
  day: number;
  minute: number;
  told: InvestState;
  blessed: boolean;
  holds: Record<number, Hold>;
  weather: Record<number, { readonly id: number; readonly start: number }>;
  battles: Battle[];
  /** Points that somebody has just freed: hers to take for a moment, and without another attack. */
  won: Record<number, { readonly player: number; readonly team: number; readonly until: number }>;
  result: Result | null;
}

/** The war between the servers of an area. */
export const warOf = defineAreaState<War>('war', ({ world }) => ({
  day: world.clock.dayOf(),
  minute: 0,
  told: InvestState.ready,
  blessed: false,
  holds: {},
  weather: {},
  battles: [],
  won: {},
  result: null,
}));

/** One line of her own record of holdings. */
export interface Entry {
  readonly type: number;
  readonly pointId: number;
  readonly time: number;
  readonly coin?: number;
  readonly subCoin?: number;
  readonly win?: boolean;
  readonly other?: number;
  readonly goods?: number;
  readonly totalTime?: number;
  read: boolean;
}

interface Fighter {
  /** What she gave this week, and when she last did. */
  week: number;
  score: number;
  scoredAt: number;
  readonly teams: Record<number, number[]>;
  readonly attacks: Record<number, Supply>;
  /** What ends with the day: attacks and packs that she bought, and how often each of her teams was attacked. */
  readonly today: { day: number; bought: number; packs: Record<number, number>; raids: Record<number, Raids> };
  readonly hostile: Record<number, number>;
  battles: Battle[];
  log: Entry[];
  /** Her client has asked for the war once, so it wants to hear how it goes on. */
  isListening: boolean;
  /** The weeks whose rewards she has. */
  readonly paid: { player: number; guild: number };
}

export interface Raids {
  all: number;
  away: number;
}

const fighters = definePlayerState<Fighter>('fighter', () => ({
  week: 0,
  score: 0,
  scoredAt: 0,
  teams: {},
  attacks: {},
  today: { day: 0, bought: 0, packs: {}, raids: {} },
  hostile: {},
  battles: [],
  log: [],
  isListening: false,
  paid: { player: 0, guild: 0 },
}));

/** With what counts for this week and this day. */
export function fighterOf(player: Player): Fighter {
  const own = fighters(player);
  const week = player.world.clock.weekOf();
  if (own.week !== week) Object.assign(own, { week, score: 0, scoredAt: 0 });
  resetDaily(own.today, player.world, { bought: 0, packs: {}, raids: {} });
  return own;
}

// The week

/** Whole weeks before the first one that has a war. */
const PEACE = 2;

export function stateOf(world: World): InvestState {
  const { clock, store } = world;
  const opened = clock.startOf(clock.dayOf(store.data.openTime) + 6);
  if (clock.weekOf() < clock.weekOf(opened) + PEACE) return InvestState.ready;
  if (clock.weekOf(clock.startOf(clock.dayOf() - 1)) !== clock.weekOf()) return InvestState.show;
  return minuteOf(world) < InvestRefMgr.it.getConfig().end ? InvestState.truce : InvestState.fight;
}

/** Of the day. */
export const minuteOf = ({ clock }: World): number => (clock.now() - clock.startOf(clock.dayOf())) / MINUTE;

/** How long the youngest server has been open, counted as the client does. */
export function daysOf({ world, record }: Player): number {
  const { clock } = world;
  return Math.max(1, clock.dayOf() - clock.dayOf(youngestOpensAt(world, serversInArea(record.serverId))) + 1);
}

// Who takes part

const FROM_EACH_SERVER = 2;

/** The two strongest of each server, and those in which somebody plays. */
export function guildsAtWar(player: Player): Guild[] {
  const { world } = player;
  const counts = new Map<number, number>();
  return guildsAcross(player)
    .sort((a, b) => b.exp - a.exp)
    .filter((guild) => {
      const server = serverOf(world, guild);
      const before = counts.get(server) ?? 0;
      counts.set(server, before + 1);
      return before < FROM_EACH_SERVER || isPlayed(world, guild);
    });
}

export const serverOf = (world: World, guild: Guild): number => membersOf(world, guild)[0]?.record.serverId ?? 0;

export interface Team {
  readonly player: Player;
  readonly guild: number;
  readonly team: number;
  readonly partners: readonly number[];
}

export const operateOf = (player: Player, partners: readonly number[]): number =>
  partners.reduce((sum, id) => sum + strengthOf(player, id), 0);
export const strengthOf = (player: Player, partner: number): number =>
  Math.floor(attributeOf(player, partner, eAttributeType.operate));
export const levelOf = (player: Player, partners: readonly number[]): number =>
  partners.reduce((sum, id) => sum + (talentOf(player, id)?.level ?? 0), 0);

/** Gathered anew each hour: so long they don't change. */
const gathered = new WeakMap<War, { readonly until: number; readonly teams: readonly Team[] }>();

/** Whole teams of members who play by themselves. */
export function teamsAtWar(player: Player): readonly Team[] {
  const now = player.world.clock.now();
  const known = gathered.get(warOf(player));
  if (known && now < known.until) return known.teams;
  const teams = gather(player);
  gathered.set(warOf(player), { teams, until: now + HOUR });
  return teams;
}

/** Each takes her best partners first. */
function gather(player: Player): Team[] {
  const { teamCount, teamLimit } = InvestRefMgr.it.getConfig();
  return guildsAtWar(player).flatMap((guild) =>
    membersOf(player.world, guild)
      .filter((one) => one.isNeighbour && !isTownsfolk(one))
      .flatMap((one) => {
        const best = talentsOf(one)
          .map(({ talentRefId }) => talentRefId!)
          .sort((a, b) => strengthOf(one, b) - strengthOf(one, a));
        return Array.from({ length: teamCount }, (_, i) => ({
          player: one,
          guild: guild.id,
          team: i + 1,
          partners: best.slice(i * teamLimit, (i + 1) * teamLimit),
        })).filter(({ partners }) => partners.length === teamLimit);
      }),
  );
}

// Towns

/** As it stands for a guild, by the rules that the client goes by. */
export function townOf(player: Player, cityId: number, guild = guildOf(player)?.id ?? 0): Town {
  const { holds, weather } = warOf(player);
  const there = Object.entries(holds).filter(([point]) => InvestRefMgr.it.getPointCityId(Number(point)) === cityId);
  const { id = 0, start = 0 } = weather[cityId] ?? {};
  const { clock } = player.world;
  const lasts = (InvestRefMgr.it.getWeatherRef(id)?.duration ?? 0) * MINUTE;
  return {
    held: there.length,
    own: there.filter(([, hold]) => hold.guild === guild).length,
    weather: start + lasts > clock.now() ? id : 0,
    blessing: stateOf(player.world) === InvestState.fight && isBlessed(minuteOf(player.world)),
  };
}

// Attacks

export function attacksOf(player: Player, partner: number): Supply {
  const { atkCount, atkRecCD } = InvestRefMgr.it.getConfig();
  const now = player.world.clock.now();
  const known = fighterOf(player).attacks[partner] ?? { count: atkCount, since: now };
  return refill(atkCount, atkRecCD * MINUTE)(known, now);
}

export const isRested = (player: Player, partners: readonly number[]): boolean =>
  partners.every((id) => attacksOf(player, id).count > 0);

/** Spends one of each partner, or gives some back. */
export function changeAttacks(player: Player, partners: readonly number[], by: number): void {
  const { atkCount } = InvestRefMgr.it.getConfig();
  for (const id of partners) {
    const { count, since } = attacksOf(player, id);
    fighterOf(player).attacks[id] = { since, count: Math.min(atkCount, count + by) };
  }
}
