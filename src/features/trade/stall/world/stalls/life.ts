import { pickRandom } from '#framework/util/pickRandom';
import { DAY, FIRST_MONDAY, HOUR, MINUTE } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { areGuildMates, type Guild, guildOf, guildsInArea, membersOf } from '#world/kit/guilds';
import { defineBotHabit } from '#world/kit/habits';
import { powerOf, talentsOf } from '#world/kit/partners';
import { botsOf, competitorsInArea, isBackgroundBot, requirePlayer } from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import { resetDaily } from '#world/kit/resetDaily';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import { STALL_TEAM_SIZE } from '../../StallRules';
import { applyAttackResult } from './attacks';
import {
  allPlacesInStall,
  earnedCoins,
  endHolding,
  holdingAt,
  holdingsInStall,
  holdingsOf,
  isGuildStall,
  marketsOf,
  nightStalls,
  type StallPlaceKey,
  startHolding,
  streetStalls,
} from './holdings';
import { broadcastStallChange } from './messages';
import { addStallEvent } from './records';
import { averagePercent, holderDefence, saveWounds } from './teams';
import { lastWeekRankings } from './weeks';

type Random = () => number;

/** Bots stop taking free places when this many street stalls, or this share of the night market, are held. */
const STREET_TEAMS = 10;
const NIGHT_MARKET_SHARE = 2 / 3;
/** Number of teams up to which bots fill a guild's stall. The other places stay free for players in the guild. */
const GUILD_STALL_TEAMS = 3;

const best = (player: Player): number[] =>
  talentsOf(player)
    .map(({ talentRefId }) => talentRefId!)
    .sort((a, b) => powerOf(player, b) - powerOf(player, a))
    .slice(0, STALL_TEAM_SIZE);

const canHold = (one: Player): boolean => !isBackgroundBot(one) && talentsOf(one).length >= STALL_TEAM_SIZE;

/** Removes all teams whose time at a stall is over, on the streets and the night market, and pays their income. */
export function endExpiredHoldings(any: Player): void {
  const { clock } = any.world;
  const now = clock.now();
  for (const { holdings } of marketsOf(any)) {
    for (const holding of holdings.filter(({ end }) => end <= now)) {
      const holder = requirePlayer(any.world, holding.player);
      const total = earnedCoins(holder, holding);
      clock.at(holding.end, () => endHolding(any, holding));
      addStallEvent(holder, { stall: holding.stall, end: true, total, kept: total, time: holding.end });
      if (!holder.isNeighbour) broadcastStallChange(any, holding.stall);
    }
  }
}

/** Random time in the last four hours, as if the bot had held the stall for a while. */
const randomStartTime = (any: Player, random: Random): number =>
  any.world.clock.now() - Math.floor(random() * 4 * HOUR);

const placeBot = (who: Player, place: StallPlaceKey, random: Random): void =>
  void startHolding(who, place, { partners: best(who), since: randomStartTime(who, random) });

/** Lets bots take free stalls on the streets. Stronger bots tend to get stalls of higher levels. */
function fillStreets(any: Player, random: Random): void {
  const [streets] = marketsOf(any);
  const free = streetStalls.filter(({ stallRefId }) => !holdingAt(any, { stall: stallRefId, index: 1 }));
  const people = botsOf(any).filter((one) => canHold(one) && !streets.holdings.some(({ player }) => player === one.id));
  for (let missing = STREET_TEAMS - streets.holdings.length; missing > 0 && people.length > 0; missing--) {
    const row = pickRandom(free, random)!;
    const last = Math.max(...streetStalls.map(({ stallLevel }) => stallLevel));
    const nth = Math.floor(((last - row.stallLevel + random()) / last) * people.length);
    free.splice(free.indexOf(row), 1);
    const [who] = people.splice(Math.min(nth, people.length - 1), 1);
    placeBot(who!, { stall: row.stallRefId, index: 1 }, random);
  }
}

function fillNightMarket(any: Player, random: Random): void {
  const [, night] = marketsOf(any);
  const places = nightStalls.flatMap(({ stallRefId }) => allPlacesInStall(stallRefId));
  const isOut = (one: Player): boolean => night.holdings.some(({ player }) => player === one.id);
  let missing = Math.floor(places.length * NIGHT_MARKET_SHARE) - night.holdings.length;
  if (missing <= 0) return;
  for (const { stallRefId } of nightStalls) {
    if (!isGuildStall(stallRefId)) continue;
    const there = holdingsInStall(any, stallRefId);
    const guild = there[0] ? guildOf(requirePlayer(any.world, there[0].player)) : pickGuildWithoutStall(any, random);
    const members = guild ? membersOf(any.world, guild).filter((one) => one.isNeighbour && canHold(one)) : [];
    const free = allPlacesInStall(stallRefId).filter((place) => !holdingAt(any, place));
    for (const who of members.filter((one) => !isOut(one)).slice(0, Math.max(0, GUILD_STALL_TEAMS - there.length))) {
      placeBot(who, free.shift()!, random);
      missing--;
    }
  }
  const free = places.filter((place) => !isGuildStall(place.stall) && !holdingAt(any, place));
  const people = competitorsInArea(any).filter((one) => one.isNeighbour && canHold(one) && !isOut(one));
  for (; missing > 0 && free.length > 0 && people.length > 0; missing--) {
    const [place] = free.splice(Math.floor(random() * free.length), 1);
    const [who] = people.splice(Math.floor(random() * people.length), 1);
    placeBot(who!, place!, random);
  }
}

function pickGuildWithoutStall(any: Player, random: Random): Guild | undefined {
  const [, night] = marketsOf(any);
  const busy = night.holdings.filter(({ stall }) => isGuildStall(stall)).map(({ player }) => player);
  return pickRandom(
    guildsInArea(any).filter(({ members }) => !busy.some((id) => id in members)),
    random,
  );
}

const FILL_INTERVAL = 10 * MINUTE;

/**
 * Lets bots take free stalls every ten minutes. With `past`, this also happens as soon as a server gets its first
 * player, so that the market isn't empty.
 */
defineRepeatingEvent('stalls', { every: FILL_INTERVAL, past: FILL_INTERVAL }, (elder, random) => {
  endExpiredHoldings(elder);
  fillStreets(elder, random);
  fillNightMarket(elder, random);
});

const WEEK = 7 * DAY;

/**
 * Saves last week's stall rankings each Monday. Before that, pays the income of all teams whose time at a stall is
 * over. `reach` makes up for a Monday on which the server was off.
 */
defineRepeatingEvent('stallWeek', { every: WEEK, at: FIRST_MONDAY, reach: WEEK }, (elder) => {
  endExpiredHoldings(elder);
  for (const isNight of [false, true]) lastWeekRankings(elder, isNight);
});

// Attacks by bots: at most `MAX_DAILY_RAIDS` a day on the stalls of each player

const MAX_DAILY_RAIDS = 2;
/** Chance that a bot attacks a player's stall. Rolled once a day for each bot and player. */
const RAID_CHANCE = 0.08;
/** Time for which bots don't attack a stall after the player has taken it. */
const RAID_PROTECTION = HOUR;

const raidState = definePlayerState('stallRaids', () => ({ day: 0, today: 0, all: 0 }));

/** Lets a bot attack one of the player's stalls. The attacks alternately fail and succeed, regardless of power. */
function raid(neighbour: Player, player: Player, random: Random): void {
  const own = resetDaily(raidState(player), player.world, { today: 0 });
  const now = player.world.clock.now();
  const open = holdingsOf(player).filter(
    ({ isFirst, since: begun, end, stall }) =>
      !isFirst && now >= begun + RAID_PROTECTION && end > now && !isGuildStall(stall),
  );
  const target = pickRandom(open, random);
  if (!target || areGuildMates(neighbour, player) || own.today >= MAX_DAILY_RAIDS) return;
  if (!canHold(neighbour) || holdingsOf(neighbour).length > 0) return;
  own.today++;
  own.all++;
  const win = own.all % 2 === 0;
  // Defenders who repel the attack lose 20 to 70% of their current health. Defeated defenders lose all.
  const share = win ? 0 : 0.3 + 0.5 * random();
  const before = holderDefence(player, target).members.map(({ hp, maxHp }) => hp / maxHp);
  const after = before.map((health) => health * share);
  const left = averagePercent(after);
  applyAttackResult(neighbour, target, { win, left, lost: averagePercent(before) - left });
  if (win) startHolding(neighbour, target, { partners: best(neighbour) });
  else saveWounds(player, target, after);
  broadcastStallChange(player, target.stall);
}

defineBotHabit('stallRaid', DAY, (neighbour, players, random) => {
  for (const player of players) {
    if (holdingsOf(player).length === 0 || random() >= RAID_CHANCE) continue;
    raid(findRaider(player) ?? neighbour, player, random);
  }
});

/**
 * Finds a bot that can attack the player: in another guild, without a stall, and as close to the player's power as
 * possible.
 */
function findRaider(player: Player): Player | undefined {
  const distance = (one: Player): number => Math.abs(powerOf(one) - powerOf(player));
  return botsOf(player)
    .filter((one) => canHold(one) && holdingsOf(one).length === 0 && guildOf(one) !== guildOf(player))
    .sort((a, b) => distance(a) - distance(b))[0];
}

/** Lets a bot that lost a stall to the player attack one of the player's stalls after a delay. */
export const scheduleRevengeRaid = defineReaction(
  'avengeStall',
  (neighbour, { player: id }: { readonly player: number }) => {
    const player = neighbour.world.players.get(id);
    if (player) raid(neighbour, player, createSeededRandom(id, neighbour.id, neighbour.world.clock.now()));
  },
);
