import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBattleResultInfo } from '#protocol/net';
import { SECOND } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { fightBattle, teamOf } from '#world/kit/battles';
import { constantNumber, constantText } from '#world/kit/constants';
import type { Team } from '#world/kit/fight';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { areGuildMates, guildOf, requireGuild } from '#world/kit/guilds';
import { talentOf } from '#world/kit/partners';
import { requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import { lootAmount } from '../../StallRules';
import {
  allPlacesInStall,
  earnedCoins,
  endHolding,
  type Holding,
  holdingAt,
  holdingsInStall,
  isGuildStall,
  isNightStall,
  nightStalls,
  requireFreePartners,
  requireFreeTeam,
  STALL_COIN,
  type StallPlaceKey,
  starsLostToday,
  startHolding,
} from './holdings';
import { broadcastStallChange } from './messages';
import { type AttackReport, addStallEvent, saveAttackReport } from './records';
import { averagePercent, defenceAt, opposingTeam, remainingHealth, saveWounds } from './teams';
import { addToStallRanking } from './weeks';

interface Outcome extends Partial<Pick<AttackReport, 'stars' | 'starsLost'>> {
  readonly win: boolean;
  /** Remaining health of the defenders, and health that they lost in the attack, both in percent. */
  readonly left: number;
  readonly lost: number;
}

/**
 * Applies the result of an attack to one place at a stall. Returns the number of coins that the attacker took. An
 * attack on a guild's stall can affect several places: only the call with `isFirst` adds the attack to the attacker's
 * history.
 */
export function applyAttackResult(attacker: Player, place: StallPlaceKey, outcome: Outcome, isFirst = true): number {
  const { world } = attacker;
  const { win, left, lost, stars = 0, starsLost: gone = 0 } = outcome;
  const time = world.clock.now();
  const holding = holdingAt(attacker, place);
  const holder = holding && requirePlayer(world, holding.player);
  const total = holder ? earnedCoins(holder, holding) : 0;
  const percent = constantNumber(isNightStall(place.stall) ? 'kfSuccessLootPercent' : 'successLootPercent');
  const loot = win ? lootAmount(total, percent) : 0;
  const kept = win && holding ? endHolding(attacker, holding, loot) : total;
  const report = { stall: place.stall, attacker: attacker.id, defender: holder?.id ?? 0, win, loot, left, lost };
  if (isFirst) saveAttackReport(attacker, { ...report, stars, starsLost: gone, time });
  if (holder) {
    saveAttackReport(holder, { ...report, stars, starsLost: gone, time });
    // Report at least 1 kept coin: the client ignores events with a count of 0.
    const tip = { stall: place.stall, win, attacker: attacker.id, total, kept: Math.max(1, kept), left, lost, time };
    addStallEvent(holder, tip);
    holder.tell(isNightStall(place.stall) ? CmdCode.KfStallAttackedBc : CmdCode.StallAttackedBc, {});
  }
  if (loot > 0 && !attacker.isNeighbour) {
    addToStallRanking(attacker, isNightStall(place.stall), loot);
    grant(attacker, [{ id: STALL_COIN, count: loot }]);
  }
  return loot;
}

/**
 * Time for which members of the same guild can't attack a player who has just taken a place at a stall: their clients
 * may still show the previous holder.
 */
const MATE_PROTECTION = 3 * SECOND;

function requireAttackable(player: Player, place: StallPlaceKey): void {
  const holding = holdingAt(player, place);
  if (holding?.player === player.id) throw new Refusal('这是你自己的摊位');
  const { clock } = player.world;
  if (
    holding &&
    clock.now() < holding.since + MATE_PROTECTION &&
    areGuildMates(player, requirePlayer(player.world, holding.player))
  )
    throw new Refusal('自家商会的人比你快一步，刚占下这里');
}

const attackingTeam = (player: Player, partners: readonly number[]): Team =>
  teamOf(
    player,
    partners.map((id) => talentOf(player, id)!),
  );

const deductAttackCost = (player: Player, place: StallPlaceKey): void =>
  deduct(player, resolveGoods(constantText(isNightStall(place.stall) ? 'kfStallPowerConsume' : 'stallPowerConsume')));

/** Average health of a place's defenders before a fight, in percent. */
const defenceHealth = (player: Player, place: StallPlaceKey): number =>
  averagePercent(defenceAt(player, place).members.map(({ hp, maxHp }) => hp / maxHp));

/** Attacks a place with a single fight. Guilds' stalls can take several fights: see `attackGuildStall`. */
function duel(player: Player, place: StallPlaceKey, own: Team) {
  const before = holdingAt(player, place);
  const came = defenceHealth(player, place);
  const result = fightBattle(player, opposingTeam(player, place, own), own);
  const left = remainingHealth(result.enemyLineup);
  const now = averagePercent(left);
  const loot = applyAttackResult(player, place, { win: result.isVictory!, left: now, lost: came - now });
  if (!result.isVictory) saveWounds(player, place, left);
  return { result, loot, beaten: result.isVictory && before ? [before] : [] };
}

/** Result of an attack on a stall, which can take several fights. */
export interface AttackResult {
  readonly results: MessageBody<CmdBattleResultInfo>[];
  readonly loot: number;
  readonly team: number;
  /** The attacker's new place, if the attack was won. */
  readonly holding: Holding | undefined;
  readonly starsLost: number;
  /** Defending teams that lost their places in this attack. */
  readonly beaten: readonly Holding[];
}

/** Attacks a place at a stall. After a victory, the team holds the place. */
export function attackPlace(player: Player, place: StallPlaceKey, partners: readonly number[]): AttackResult {
  requireAttackable(player, place);
  requireFreePartners(player, partners);
  const team = requireFreeTeam(player);
  if (isNightStall(place.stall) && holdingsInStall(player, place.stall).some((one) => one.player === player.id))
    throw new Refusal('你在这里已经有一支队伍了');
  if (isGuildStall(place.stall)) return attackGuildStall(player, place, team, partners);
  deductAttackCost(player, place);
  const { result, ...won } = duel(player, place, attackingTeam(player, partners));
  const holding = result.isVictory ? startHolding(player, place, { team, partners }) : undefined;
  broadcastStallChange(player, place.stall);
  return { results: [result], holding, team, starsLost: 0, ...won };
}

/**
 * Attacks a guild's stall. If the player's own guild holds the stall, the player takes a vacant place without a fight.
 * Otherwise, the player has to win one fight for each remaining star.
 */
function attackGuildStall(
  player: Player,
  place: StallPlaceKey,
  team: number,
  partners: readonly number[],
): AttackResult {
  const guild = requireGuild(player);
  const { stall } = place;
  const before = holdingsInStall(player, stall);
  const isOwn = before.some((one) => guildOf(requirePlayer(player.world, one.player)) === guild);
  const stars = starsLostToday(player);
  const done = (attack: Omit<AttackResult, 'team'>): AttackResult => {
    broadcastStallChange(player, stall);
    return { team, ...attack };
  };
  if (isOwn) {
    if (holdingAt(player, place)) throw new Refusal('这里有自家商会的人守着');
    deductAttackCost(player, place);
    return done({
      results: [],
      loot: 0,
      starsLost: 0,
      beaten: [],
      holding: startHolding(player, place, { team, partners }),
    });
  }
  deductAttackCost(player, place);
  const { redStar } = nightStalls.get(stall)!;
  const results: MessageBody<CmdBattleResultInfo>[] = [];
  let own = attackingTeam(player, partners);
  let lost = 0;
  let came = 0;
  while ((stars[stall] ?? 0) < redStar) {
    const at = allPlacesInStall(stall)[stars[stall] ?? 0]!;
    came = defenceHealth(player, at);
    const result = fightBattle(player, opposingTeam(player, at, own), own);
    results.push(result);
    if (!result.isVictory) {
      saveWounds(player, at, remainingHealth(result.enemyLineup));
      break;
    }
    stars[stall] = (stars[stall] ?? 0) + 1;
    lost++;
    // The attackers keep their wounds in the next fight.
    const left = result.selfLineup!.talent!.map(({ curHp }) => Number(curHp));
    own = { ...own, fighters: own.fighters.map((fighter, nth) => ({ ...fighter, hp: left[nth]! })) };
  }
  const falls = (stars[stall] ?? 0) >= redStar;
  const now = averagePercent(remainingHealth(results.at(-1)?.enemyLineup));
  const outcome = { win: falls, left: now, lost: came - now, stars: redStar - (stars[stall] ?? 0), starsLost: lost };
  const [first = place, ...others] = before;
  const loot = applyAttackResult(player, first, outcome);
  const fought = { results, starsLost: lost };
  if (!falls) return done({ ...fought, loot, beaten: [], holding: undefined });
  const all = others.reduce((sum, other) => sum + applyAttackResult(player, other, outcome, false), loot);
  delete stars[stall];
  const holding = startHolding(player, { stall, index: 1 }, { team, partners });
  return done({ ...fought, loot: all, beaten: before, holding });
}
