import { pickRandom } from '#framework/util/pickRandom';
import { DAY, HOUR, MINUTE, MONDAY } from '#world/Clock';
import { dice } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { areMates, type Guild, guildOf, guildsAcross, membersOf } from '#world/kit/guilds';
import { habit } from '#world/kit/habits';
import { powerOf, talentsOf } from '#world/kit/partners';
import { botsOf, everybodyAcross, isTownsfolk, requirePlayer } from '#world/kit/people';
import { reaction } from '#world/kit/reactions';
import { resetDaily } from '#world/kit/resetDaily';
import { source } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import { TEAM_SIZE } from '../../StallRules';
import { settle } from './attacks';
import {
  earned,
  goHome,
  hold,
  holdingAt,
  holdingsOf,
  holdingsOn,
  isOfGuild,
  markets,
  nightStalls,
  type Place,
  placesIn,
  stalls,
} from './holdings';
import { tellChange } from './messages';
import { writeTip } from './records';
import { wound } from './teams';
import { lastWeek } from './weeks';

type Random = () => number;

/** Neighbours hold so many stalls of the streets, and so much of the night market. */
const HELD = 10;
const HELD_AT_NIGHT = 2 / 3;
/** Of a guild's stall: some places stay free for players among its members. */
const OF_A_GUILD = 3;

const best = (player: Player): number[] =>
  talentsOf(player)
    .map(({ talentRefId }) => talentRefId!)
    .sort((a, b) => powerOf(player, b) - powerOf(player, a))
    .slice(0, TEAM_SIZE);

const canHold = (one: Player): boolean => !isTownsfolk(one) && talentsOf(one).length >= TEAM_SIZE;

/** Whose time is over comes home. */
export function endHoldings(any: Player): void {
  const { clock } = any.world;
  const now = clock.now();
  for (const { holdings } of markets(any)) {
    for (const holding of holdings.filter(({ end }) => end <= now)) {
      const holder = requirePlayer(any.world, holding.player);
      const total = earned(holder, holding);
      clock.at(holding.end, () => goHome(any, holding));
      writeTip(holder, { stall: holding.stall, end: true, total, kept: total, time: holding.end });
      if (!holder.isNeighbour) tellChange(any, holding.stall);
    }
  }
}

/** They have been there for a while. */
const since = (any: Player, random: Random): number => any.world.clock.now() - Math.floor(random() * 4 * HOUR);

const settleDown = (who: Player, place: Place, random: Random): void =>
  void hold(who, place, { partners: best(who), since: since(who, random) });

/** The strong go where it pays. */
function fillStreets(any: Player, random: Random): void {
  const [streets] = markets(any);
  const free = stalls.filter(({ stallRefId }) => !holdingAt(any, { stall: stallRefId, index: 1 }));
  const people = botsOf(any).filter((one) => canHold(one) && !streets.holdings.some(({ player }) => player === one.id));
  for (let missing = HELD - streets.holdings.length; missing > 0 && people.length > 0; missing--) {
    const row = pickRandom(free, random)!;
    const last = Math.max(...stalls.map(({ stallLevel }) => stallLevel));
    const nth = Math.floor(((last - row.stallLevel + random()) / last) * people.length);
    free.splice(free.indexOf(row), 1);
    const [who] = people.splice(Math.min(nth, people.length - 1), 1);
    settleDown(who!, { stall: row.stallRefId, index: 1 }, random);
  }
}

function fillMarket(any: Player, random: Random): void {
  const [, night] = markets(any);
  const places = nightStalls.flatMap(({ stallRefId }) => placesIn(stallRefId));
  const isOut = (one: Player): boolean => night.holdings.some(({ player }) => player === one.id);
  let missing = Math.floor(places.length * HELD_AT_NIGHT) - night.holdings.length;
  if (missing <= 0) return;
  for (const { stallRefId } of nightStalls) {
    if (!isOfGuild(stallRefId)) continue;
    const there = holdingsOn(any, stallRefId);
    const guild = there[0] ? guildOf(requirePlayer(any.world, there[0].player)) : strangers(any, random);
    const members = guild ? membersOf(any.world, guild).filter((one) => one.isNeighbour && canHold(one)) : [];
    const free = placesIn(stallRefId).filter((place) => !holdingAt(any, place));
    for (const who of members.filter((one) => !isOut(one)).slice(0, Math.max(0, OF_A_GUILD - there.length))) {
      settleDown(who, free.shift()!, random);
      missing--;
    }
  }
  const free = places.filter((place) => !isOfGuild(place.stall) && !holdingAt(any, place));
  const people = everybodyAcross(any).filter((one) => one.isNeighbour && canHold(one) && !isOut(one));
  for (; missing > 0 && free.length > 0 && people.length > 0; missing--) {
    const [place] = free.splice(Math.floor(random() * free.length), 1);
    const [who] = people.splice(Math.floor(random() * people.length), 1);
    settleDown(who!, place!, random);
  }
}

/** A guild that holds no stall yet. */
function strangers(any: Player, random: Random): Guild | undefined {
  const [, night] = markets(any);
  const busy = night.holdings.filter(({ stall }) => isOfGuild(stall)).map(({ player }) => player);
  return pickRandom(
    guildsAcross(any).filter(({ members }) => !busy.some((id) => id in members)),
    random,
  );
}

const PAUSE = 10 * MINUTE;

/** Whoever comes first finds them there already. */
source('stalls', { every: PAUSE, past: PAUSE }, (elder, random) => {
  endHoldings(elder);
  fillStreets(elder, random);
  fillMarket(elder, random);
});

const WEEK = 7 * DAY;

/** Whoever came home in a week counts in it, also if nobody looked for days. */
source('stallWeek', { every: WEEK, at: MONDAY, reach: WEEK }, (elder) => {
  endHoldings(elder);
  for (const isNight of [false, true]) lastWeek(elder, isNight);
});

// Who comes for hers

const MOST_RAIDS = 2;
/** Of those who could come, so many do: once or twice a day. */
const BOLD = 0.08;
/** A stall is left alone at first. */
const QUIET = HOUR;

const raided = definePlayerState('stallRaids', () => ({ day: 0, today: 0, all: 0 }));

/** Every other one is lost, whoever comes. */
function raid(neighbour: Player, player: Player, random: Random): void {
  const own = resetDaily(raided(player), player.world, { today: 0 });
  const now = player.world.clock.now();
  const open = holdingsOf(player).filter(
    ({ isFirst, since: begun, end, stall }) => !isFirst && now >= begun + QUIET && end > now && !isOfGuild(stall),
  );
  const target = pickRandom(open, random);
  if (!target || areMates(neighbour, player) || own.today >= MOST_RAIDS) return;
  if (!canHold(neighbour) || holdingsOf(neighbour).length > 0) return;
  own.today++;
  own.all++;
  const win = own.all % 2 === 0;
  const left = win ? 0 : 30 + Math.floor(50 * random());
  settle(neighbour, target, { win, left, lost: 100 - left });
  if (win) hold(neighbour, target, { partners: best(neighbour) });
  else wound(player, target, Array(TEAM_SIZE).fill(left / 100));
  tellChange(player, target.stall);
}

habit('stallRaid', DAY, (neighbour, players, random) => {
  for (const player of players) {
    if (holdingsOf(player).length === 0 || random() >= BOLD) continue;
    raid(rivalOf(player) ?? neighbour, player, random);
  }
});

/** Of those at home, the one who is nearest to her in power. */
function rivalOf(player: Player): Player | undefined {
  const distance = (one: Player): number => Math.abs(powerOf(one) - powerOf(player));
  return botsOf(player)
    .filter((one) => canHold(one) && holdingsOf(one).length === 0 && guildOf(one) !== guildOf(player))
    .sort((a, b) => distance(a) - distance(b))[0];
}

/** Whoever lost a stall to her comes for another one. */
export const avenge = reaction('avengeStall', (neighbour, { player: id }: { readonly player: number }) => {
  const player = neighbour.world.players.get(id);
  if (player) raid(neighbour, player, dice(id, neighbour.id, neighbour.world.clock.now()));
});
