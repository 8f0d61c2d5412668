import { eAttributeType } from '#framework/enums/talents';
import { InvestState } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import { defineAreaState, definePlayerState } from '#world/kit/defineState';
import { type Guild, guildHasPlayers, guildOf, guildsInArea, membersOf } from '#world/kit/guilds';
import { partnerAttributeOf, talentOf, talentsOf } from '#world/kit/partners';
import { isBackgroundBot } from '#world/kit/people';
import type { RankingEntry } from '#world/kit/ranks';
import { type RefillingCount, refill } from '#world/kit/refill';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import { latestOpeningTime, serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { InvestRefMgr } from '../../InvestRefMgr';
import { isBlessingTime, type TownConditions } from '../../InvestRules';

/** Occupied map point: the team that holds it, the team's remaining money, and the goods produced so far. */
export interface PointHolding {
  readonly player: number;
  readonly guild: number;
  /** Number of the team among the player's teams, from 1. */
  readonly team: number;
  readonly partners: readonly number[];
  coin: number;
  readonly since: number;
  /** Time up to which the cost of the map point was deducted from `coin`, and its output added to `goods`. */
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

/** Final rankings of a week. Guild rewards go to that week's members, even if they have left the guild since. */
export interface WarResult {
  readonly week: number;
  readonly players: readonly RankingEntry[];
  readonly guilds: readonly GuildRankEntry[];
  isPaid: boolean;
}

export interface GuildRankEntry {
  readonly id: number;
  readonly score: number;
  readonly name: string;
  readonly badge: number;
  readonly server: number;
  readonly leader: number;
  readonly members: readonly number[];
}

interface War {
  /**
   * Day and time of the last simulation step. `told` is the phase that was broadcast last. `blessed` is true if the
   * blessing (a bonus on output) was active at the last check.
   */
  day: number;
  minute: number;
  told: InvestState;
  blessed: boolean;
  holds: Record<number, PointHolding>;
  weather: Record<number, { readonly id: number; readonly start: number }>;
  battles: Battle[];
  /**
   * Winners of recent battles, by map point. Until the time `until`, only the winner can occupy the map point, and this
   * costs no further attack.
   */
  won: Record<number, { readonly player: number; readonly team: number; readonly until: number }>;
  result: WarResult | null;
}

/** State of the guild war, shared by all servers that compete in the war. */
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

/** Entry in a player's log of map points that the player holds or has held. */
export interface HoldingEntry {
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
  /** Week in which the player earned `score` by donations. `scoredAt` is the time of the last donation. */
  week: number;
  score: number;
  scoredAt: number;
  readonly teams: Record<number, number[]>;
  readonly attacks: Record<number, RefillingCount>;
  /**
   * Counts that are reset every day: purchases of attacks (`bought`) and of packs in the guild war's shop (`packs`),
   * and attacks by bots on each team (`raids`).
   */
  readonly today: { day: number; bought: number; packs: Record<number, number>; raids: Record<number, RaidCounts> };
  readonly hostile: Record<number, number>;
  battles: Battle[];
  log: HoldingEntry[];
  /** Whether the client has requested the state of the war. Other clients get no broadcasts about it. */
  isListening: boolean;
  /** Latest week whose rank rewards the player has claimed or received by in-game mail. */
  readonly paid: { player: number; guild: number };
}

/** Number of attacks by bots on a player's team: `all` in total, `away` while the player was offline. */
export interface RaidCounts {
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

/** The player's state in the war. Resets weekly and daily values when they are outdated. */
export function fighterOf(player: Player): Fighter {
  const own = fighters(player);
  const week = player.world.clock.weekOf();
  if (own.week !== week) Object.assign(own, { week, score: 0, scoredAt: 0 });
  resetDaily(own.today, player.world, { bought: 0, packs: {}, raids: {} });
  return own;
}

/** Number of full weeks after the server's opening before the first guild war. */
const PEACE_WEEKS = 2;

/** Current phase of the guild war: not open yet (`ready`), fight, truce at night, or results on Monday (`show`). */
export function investState(world: World): InvestState {
  const { clock, store } = world;
  const opened = clock.startOf(clock.dayOf(store.data.openTime) + 6);
  if (clock.weekOf() < clock.weekOf(opened) + PEACE_WEEKS) return InvestState.ready;
  if (clock.weekOf(clock.startOf(clock.dayOf() - 1)) !== clock.weekOf()) return InvestState.show;
  return minuteOfDay(world) < InvestRefMgr.it.getConfig().end ? InvestState.truce : InvestState.fight;
}

/** Time since midnight in minutes. Can be a fraction. */
export const minuteOfDay = ({ clock }: World): number => (clock.now() - clock.startOf(clock.dayOf())) / MINUTE;

/** Age in days of the newest server in the guild war; 1 on its opening day. Clients calculate the same value. */
export function newestServerDays({ world, record }: Player): number {
  const { clock } = world;
  return Math.max(1, clock.dayOf() - clock.dayOf(latestOpeningTime(world, serversInArea(record.serverId))) + 1);
}

const GUILDS_PER_SERVER = 2;

/** Guilds that take part in the war: the two strongest of each server, and all others with at least one real player. */
export function guildsAtWar(player: Player): Guild[] {
  const { world } = player;
  const counts = new Map<number, number>();
  return guildsInArea(player)
    .sort((a, b) => b.exp - a.exp)
    .filter((guild) => {
      const server = serverOfGuild(world, guild);
      const before = counts.get(server) ?? 0;
      counts.set(server, before + 1);
      return before < GUILDS_PER_SERVER || guildHasPlayers(world, guild);
    });
}

/** Id of the server to which a guild belongs; 0 for a guild without members. */
export const serverOfGuild = (world: World, guild: Guild): number => membersOf(world, guild)[0]?.record.serverId ?? 0;

export interface Team {
  readonly player: Player;
  readonly guild: number;
  readonly team: number;
  readonly partners: readonly number[];
}

export const teamStrength = (player: Player, partners: readonly number[]): number =>
  partners.reduce((sum, id) => sum + partnerStrength(player, id), 0);
/** Strength of a partner in the guild war: the business attribute `operate`, not the power. */
export const partnerStrength = (player: Player, partner: number): number =>
  Math.floor(partnerAttributeOf(player, partner, eAttributeType.operate));
/** Sum of the partners' levels. Limits the money that the team can carry. */
export const teamLevel = (player: Player, partners: readonly number[]): number =>
  partners.reduce((sum, id) => sum + (talentOf(player, id)?.level ?? 0), 0);

/** Result of `botTeams`, cached for an hour. */
const botTeamCache = new WeakMap<War, { readonly until: number; readonly teams: readonly Team[] }>();

/** Teams of all bots that take part in the guild war. Cached for an hour. */
export function botTeams(player: Player): readonly Team[] {
  const now = player.world.clock.now();
  const known = botTeamCache.get(warOf(player));
  if (known && now < known.until) return known.teams;
  const teams = createBotTeams(player);
  botTeamCache.set(warOf(player), { teams, until: now + HOUR });
  return teams;
}

/** Divides the partners of each bot into full teams, the strongest partners first. */
function createBotTeams(player: Player): Team[] {
  const { teamCount, teamLimit } = InvestRefMgr.it.getConfig();
  return guildsAtWar(player).flatMap((guild) =>
    membersOf(player.world, guild)
      .filter((one) => one.isNeighbour && !isBackgroundBot(one))
      .flatMap((one) => {
        const best = talentsOf(one)
          .map(({ talentRefId }) => talentRefId!)
          .sort((a, b) => partnerStrength(one, b) - partnerStrength(one, a));
        return Array.from({ length: teamCount }, (_, i) => ({
          player: one,
          guild: guild.id,
          team: i + 1,
          partners: best.slice(i * teamLimit, (i + 1) * teamLimit),
        })).filter(({ partners }) => partners.length === teamLimit);
      }),
  );
}

/** Conditions in a town, such as the weather, that determine the output and cost of a guild's map points. */
export function townConditionsOf(player: Player, cityId: number, guild = guildOf(player)?.id ?? 0): TownConditions {
  const { holds, weather } = warOf(player);
  const there = Object.entries(holds).filter(([point]) => InvestRefMgr.it.getPointCityId(Number(point)) === cityId);
  const { id = 0, start = 0 } = weather[cityId] ?? {};
  const { clock } = player.world;
  const lasts = (InvestRefMgr.it.getWeatherRef(id)?.duration ?? 0) * MINUTE;
  return {
    held: there.length,
    own: there.filter(([, hold]) => hold.guild === guild).length,
    weather: start + lasts > clock.now() ? id : 0,
    blessing: investState(player.world) === InvestState.fight && isBlessingTime(minuteOfDay(player.world)),
  };
}

/** Number of attacks that a partner has left. Attacks are restored over time. */
export function attacksLeftOf(player: Player, partner: number): RefillingCount {
  const { atkCount, atkRecCD } = InvestRefMgr.it.getConfig();
  const now = player.world.clock.now();
  const known = fighterOf(player).attacks[partner] ?? { count: atkCount, since: now };
  return refill(atkCount, atkRecCD * MINUTE)(known, now);
}

export const allHaveAttacksLeft = (player: Player, partners: readonly number[]): boolean =>
  partners.every((id) => attacksLeftOf(player, id).count > 0);

/** Changes the number of attacks that each partner has left, up to the maximum. A negative `by` uses up attacks. */
export function changeAttacks(player: Player, partners: readonly number[], by: number): void {
  const { atkCount } = InvestRefMgr.it.getConfig();
  for (const id of partners) {
    const { count, since } = attacksLeftOf(player, id);
    fighterOf(player).attacks[id] = { since, count: Math.min(atkCount, count + by) };
  }
}
