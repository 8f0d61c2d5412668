import { sendMail } from '#features/people/email/world/email';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { formatAttachment } from '#world/kit/goods';
import { playersInArea } from '#world/kit/people';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import { InvestRefMgr } from '../InvestRefMgr';
import { carryBounds, isBlessingTime } from '../InvestRules';
import { broadcastPoints, broadcastToOthers, cityVOs } from './war/messages';
import {
  attackPoint,
  HoldingEvent,
  occupy,
  pointOfTeam,
  releasePoint,
  requirePoint,
  updateHoldings,
} from './war/points';
import { guildRanking, playerRanking } from './war/ranks';
import { takeRankReward } from './war/rewards';
import {
  allHaveAttacksLeft,
  botTeams,
  fighterOf,
  investState,
  minuteOfDay,
  newestServerDays,
  type RaidCounts,
  type Team,
  teamLevel,
  teamStrength,
  townConditionsOf,
  warOf,
} from './war/war';

const HELD_SHARE = 0.5;
/** Bots take at most this share of the range between the minimum and maximum money for a map point. */
const MAX_EXTRA_MONEY = 0.5;
const SMALL = 1;
/**
 * Maximum number of bot attacks per day on each team of a player: `all` in total, `away` while the player is offline.
 */
const MAX_RAIDS: RaidCounts = { all: 2, away: 1 };
/** Probability that a bot really attacks after it has picked a player's map point. Spreads the attacks over the day. */
const PLAYER_ATTACK_CHANCE = 0.05;
const CLERK = 1;

type Random = () => number;

/**
 * Simulates the guild war every minute. The event runs for each server, but several servers share one war: only the
 * first call in a minute has an effect.
 */
defineRepeatingEvent('war', { every: MINUTE, past: DAY }, (elder, random) => {
  const war = warOf(elder);
  const now = elder.world.clock.now();
  if (war.minute >= now) return;
  war.minute = now;
  endDay(elder);
  const state = investState(elder.world);
  if (war.told !== state) {
    war.told = state;
    broadcastToOthers(elder, playersInArea(elder), CmdCode.InvestStateBc, () => ({ state }));
  }
  if (state !== InvestState.fight) return;
  updateHoldings(elder);
  updateWeather(elder, random);
  const acts = random() < 0.5 ? 1 : 2;
  for (let i = 0; i < acts; i++) simulateBot(elder, random);
  broadcastPoints(elder, allPoints());
});

const allPoints = (): number[] =>
  InvestRefMgr.it
    .getCityRefs()
    .flatMap(({ refId }) => InvestRefMgr.it.getPointRefByCityId(refId).map((row) => row.refId));

/** Withdraws all teams at midnight. Saves the week's rankings after Sunday, and mails unclaimed rewards on Tuesday. */
function endDay(elder: Player): void {
  const war = warOf(elder);
  const { clock } = elder.world;
  const today = clock.dayOf();
  if (war.day !== today) {
    const week = clock.weekOf(clock.startOf(war.day));
    // Run this at the last moment of the ended day. Otherwise, Sunday's scores would count for the new week.
    clock.at(clock.startOf(war.day + 1) - 1, () => {
      updateHoldings(elder);
      for (const id of Object.keys(war.holds)) releasePoint(elder, Number(id), { type: HoldingEvent.withdrawn });
      Object.assign(war, { weather: {}, won: {} });
      if (week !== clock.weekOf(clock.startOf(today)) && investState(elder.world) !== InvestState.ready) {
        mailUnclaimedRewards(elder);
        war.result = { week, players: playerRanking(elder), guilds: guildRanking(elder), isPaid: false };
      }
    });
    war.day = today;
    broadcastPoints(elder, allPoints());
  }
  if (investState(elder.world) !== InvestState.show) mailUnclaimedRewards(elder);
}

function mailUnclaimedRewards(elder: Player): void {
  const { result } = warOf(elder);
  if (!result || result.isPaid) return;
  result.isPaid = true;
  for (const player of playersInArea(elder)) {
    const goods = [...takeRankReward(player, 'player'), ...takeRankReward(player, 'guild')];
    if (goods.length === 0) continue;
    const words = '上周城战的奖励你还没有领，我们替你收好了，请查收。';
    sendMail(player, CLERK, '城战奖励', words, formatAttachment(goods));
  }
}

/**
 * Changes the weather of one town every hour. Broadcasts the state of all towns when the weather changes, and when the
 * daily blessing (a bonus on output) begins or ends.
 */
function updateWeather(elder: Player, random: Random): void {
  const war = warOf(elder);
  const { clock } = elder.world;
  const now = clock.now();
  const isNewHour = (now - clock.startOf(clock.dayOf())) % HOUR < MINUTE;
  const blessed = isBlessingTime(minuteOfDay(elder.world));
  if (!isNewHour && blessed === war.blessed) return;
  war.blessed = blessed;
  if (isNewHour) {
    const clear = InvestRefMgr.it.getCityRefs().filter(({ refId }) => townConditionsOf(elder, refId).weather === 0);
    const city = pickRandom(clear, random);
    const weather = pickRandom(InvestRefMgr.it.getWeatherRefs(), random);
    if (city && weather) war.weather[city.refId] = { id: weather.refId, start: now };
  }
  broadcastToOthers(elder, playersInArea(elder), CmdCode.InvestCityStateBc, (one) => ({ vos: cityVOs(one) }));
}

/**
 * Lets a random bot occupy, leave or attack a map point. The rules for players also apply to bots: if an action isn't
 * allowed, nothing happens.
 */
function simulateBot(elder: Player, random: Random): void {
  const { holds } = warOf(elder);
  const held = Object.keys(holds).length / allPoints().length;
  const wish = random();
  try {
    if (held < HELD_SHARE && wish < 0.7) occupyFreePoint(elder, random);
    else if (held > HELD_SHARE && wish < 0.5) leave(elder, random);
    else attack(elder, random);
  } catch (reason) {
    if (!(reason instanceof Refusal)) throw reason;
  }
}

/** Teams of bots that are free for an action: they hold no map point, and all their partners have attacks left. */
const idleTeams = (elder: Player): Team[] =>
  botTeams(elder).filter(
    ({ player, team, partners }) => pointOfTeam(player, team) === 0 && allHaveAttacksLeft(player, partners),
  );

function rollCarriedMoney({ player, partners }: Team, pointId: number, random: Random): number {
  const [least, most] = carryBounds(requirePoint(pointId), teamLevel(player, partners), newestServerDays(player), 0);
  return Math.floor(least + (most - least) * MAX_EXTRA_MONEY * random());
}

/**
 * Sends a random team of a bot to an unoccupied map point. Leaves the last free small map point in each town to
 * players.
 */
function occupyFreePoint(elder: Player, random: Random): void {
  const { holds, won } = warOf(elder);
  const now = elder.world.clock.now();
  const isFree = (id: number): boolean => !holds[id] && !((won[id]?.until ?? 0) >= now);
  const open = InvestRefMgr.it.getCityRefs().flatMap(({ refId }) => {
    const free = InvestRefMgr.it.getPointRefByCityId(refId).filter((row) => isFree(row.refId));
    const small = free.filter(({ type }) => type === SMALL);
    return free.filter(({ type }) => type !== SMALL || small.length > 1);
  });
  const [team, point] = [pickRandom(idleTeams(elder), random), pickRandom(open, random)];
  if (team && point) occupy(team, point.refId, rollCarriedMoney(team, point.refId, random));
}

const holderOf = (elder: Player, pointId: number): Player =>
  elder.world.players.get(warOf(elder).holds[pointId]!.player)!;

function leave(elder: Player, random: Random): void {
  const others = Object.keys(warOf(elder).holds)
    .map(Number)
    .filter((id) => holderOf(elder, id).isNeighbour);
  const point = pickRandom(others, random);
  if (!point) return;
  releasePoint(elder, point, { type: HoldingEvent.withdrawn });
  broadcastPoints(elder, [point]);
}

function attack(elder: Player, random: Random): void {
  const { holds } = warOf(elder);
  const target = pickRandom(Object.keys(holds).map(Number), random);
  if (!target) return;
  const hold = holds[target]!;
  const holder = holderOf(elder, target);
  const teams = idleTeams(elder).filter(({ guild }) => guild !== hold.guild);
  if (holder.isNeighbour) {
    fight(pickRandom(teams, random), target, random);
    return;
  }
  const raids = (fighterOf(holder).today.raids[hold.team] ??= { all: 0, away: 0 });
  const isAway = !holder.isOnline;
  if (random() >= PLAYER_ATTACK_CHANCE || raids.all >= MAX_RAIDS.all || (isAway && raids.away >= MAX_RAIDS.away))
    return;
  const strength = teamStrength(holder, hold.partners);
  const distance = ({ player, partners }: Team): number => Math.abs(teamStrength(player, partners) - strength);
  const [nearest] = teams.sort((a, b) => distance(a) - distance(b));
  if (!nearest) return;
  fight(nearest, target, random);
  raids.all++;
  if (isAway) raids.away++;
}

function fight(team: Team | undefined, pointId: number, random: Random): void {
  if (!team) return;
  const { win } = attackPoint(team, pointId, rollCarriedMoney(team, pointId, random));
  if (win) occupy(team, pointId, rollCarriedMoney(team, pointId, random));
}
