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
import { lootOf } from '../../StallRules';
import {
  COIN,
  checkPartners,
  earned,
  freeTeam,
  goHome,
  type Holding,
  hold,
  holdingAt,
  holdingsOn,
  isNight,
  isOfGuild,
  nightStalls,
  type Place,
  placesIn,
  starsLost,
} from './holdings';
import { tellChange } from './messages';
import { type Report, writeReport, writeTip } from './records';
import { defenceAt, leftOf, percentOf, rivalAt, wound } from './teams';
import { earn } from './weeks';

interface Outcome extends Partial<Pick<Report, 'stars' | 'starsLost'>> {
  readonly win: boolean;
  /** Remaining health of the defenders, and the health that the attack cost, in percent. */
  readonly left: number;
  readonly lost: number;
}

/**
 * Applies the result of an attack to a place: loot, reports, and the return of a beaten team. Returns the coins that
 * the attacker took. A guild's stall has several places; the attacker gets a report only for the first one.
 */
export function settle(attacker: Player, place: Place, outcome: Outcome, isFirst = true): number {
  const { world } = attacker;
  const { win, left, lost, stars = 0, starsLost: gone = 0 } = outcome;
  const time = world.clock.now();
  const holding = holdingAt(attacker, place);
  const holder = holding && requirePlayer(world, holding.player);
  const total = holder ? earned(holder, holding) : 0;
  const percent = constantNumber(isNight(place.stall) ? 'kfSuccessLootPercent' : 'successLootPercent');
  const loot = win ? lootOf(total, percent) : 0;
  const kept = win && holding ? goHome(attacker, holding, loot) : total;
  const report = { stall: place.stall, attacker: attacker.id, defender: holder?.id ?? 0, win, loot, left, lost };
  if (isFirst) writeReport(attacker, { ...report, stars, starsLost: gone, time });
  if (holder) {
    writeReport(holder, { ...report, stars, starsLost: gone, time });
    // At least 1 coin: the client ignores events with a count of 0.
    const tip = { stall: place.stall, win, attacker: attacker.id, total, kept: Math.max(1, kept), left, lost, time };
    writeTip(holder, tip);
    holder.tell(isNight(place.stall) ? CmdCode.KfStallAttackedBc : CmdCode.StallAttackedBc, {});
  }
  if (loot > 0 && !attacker.isNeighbour) {
    earn(attacker, isNight(place.stall), loot);
    grant(attacker, [{ id: COIN, count: loot }]);
  }
  return loot;
}

/**
 * Guild members can't attack each other's new places for this long: the attacker's client may still show the old
 * holder.
 */
const UNSEEN = 3 * SECOND;

function mayAttack(player: Player, place: Place): void {
  const holding = holdingAt(player, place);
  if (holding?.player === player.id) throw new Refusal('这是你自己的摊位');
  const { clock } = player.world;
  if (
    holding &&
    clock.now() < holding.since + UNSEEN &&
    areGuildMates(player, requirePlayer(player.world, holding.player))
  )
    throw new Refusal('自家商会的人比你快一步，刚占下这里');
}

const teamWith = (player: Player, partners: readonly number[]): Team =>
  teamOf(
    player,
    partners.map((id) => talentOf(player, id)!),
  );

const payFor = (player: Player, place: Place): void =>
  deduct(player, resolveGoods(constantText(isNight(place.stall) ? 'kfStallPowerConsume' : 'stallPowerConsume')));

/** Fights for a single place, on a street or on the night market. */
function duel(player: Player, place: Place, own: Team) {
  const before = holdingAt(player, place);
  const { members } = defenceAt(player, place);
  const result = fightBattle(player, rivalAt(player, place, own), own);
  const left = leftOf(result.enemyLineup);
  const came = percentOf(members.map(({ hp, maxHp }) => hp / maxHp));
  const now = percentOf(left);
  const loot = settle(player, place, { win: result.isVictory!, left: now, lost: came - now });
  if (!result.isVictory) wound(player, place, left);
  return { result, loot, beaten: result.isVictory && before ? [before] : [] };
}

export interface Attack {
  readonly results: MessageBody<CmdBattleResultInfo>[];
  readonly loot: number;
  readonly team: number;
  /** The attacker's new place, if the attack was won. */
  readonly holding: Holding | undefined;
  readonly starsLost: number;
  /** Holdings that the attack has ended. */
  readonly beaten: readonly Holding[];
}

export function attack(player: Player, place: Place, partners: readonly number[]): Attack {
  mayAttack(player, place);
  checkPartners(player, partners);
  const team = freeTeam(player);
  if (isNight(place.stall) && holdingsOn(player, place.stall).some((one) => one.player === player.id))
    throw new Refusal('你在这里已经有一支队伍了');
  if (isOfGuild(place.stall)) return storm(player, place, team, partners);
  payFor(player, place);
  const { result, ...won } = duel(player, place, teamWith(player, partners));
  const holding = result.isVictory ? hold(player, place, { team, partners }) : undefined;
  tellChange(player, place.stall);
  return { results: [result], holding, team, starsLost: 0, ...won };
}

/**
 * Attacks a guild's stall. Members of the guild that holds it take free places without a fight; others have to take all
 * its stars, one with each won fight.
 */
function storm(player: Player, place: Place, team: number, partners: readonly number[]): Attack {
  const guild = requireGuild(player);
  const { stall } = place;
  const before = holdingsOn(player, stall);
  const isOwn = before.some((one) => guildOf(requirePlayer(player.world, one.player)) === guild);
  const stars = starsLost(player);
  const done = (attack: Omit<Attack, 'team'>): Attack => {
    tellChange(player, stall);
    return { team, ...attack };
  };
  if (isOwn) {
    if (holdingAt(player, place)) throw new Refusal('这里有自家商会的人守着');
    payFor(player, place);
    return done({ results: [], loot: 0, starsLost: 0, beaten: [], holding: hold(player, place, { team, partners }) });
  }
  payFor(player, place);
  const { redStar } = nightStalls.get(stall)!;
  const results: MessageBody<CmdBattleResultInfo>[] = [];
  let own = teamWith(player, partners);
  let lost = 0;
  while ((stars[stall] ?? 0) < redStar) {
    const at = placesIn(stall)[stars[stall] ?? 0]!;
    const result = fightBattle(player, rivalAt(player, at, own), own);
    results.push(result);
    if (!result.isVictory) {
      wound(player, at, leftOf(result.enemyLineup));
      break;
    }
    stars[stall] = (stars[stall] ?? 0) + 1;
    lost++;
    // The attackers keep their wounds in the next fight.
    const left = result.selfLineup!.talent!.map(({ curHp }) => Number(curHp));
    own = { ...own, fighters: own.fighters.map((fighter, nth) => ({ ...fighter, hp: left[nth]! })) };
  }
  const falls = (stars[stall] ?? 0) >= redStar;
  const now = percentOf(leftOf(results.at(-1)?.enemyLineup));
  const outcome = { win: falls, left: now, lost: 100 - now, stars: redStar - (stars[stall] ?? 0), starsLost: lost };
  const [first = place, ...others] = before;
  const loot = settle(player, first, outcome);
  const fought = { results, starsLost: lost };
  if (!falls) return done({ ...fought, loot, beaten: [], holding: undefined });
  const all = others.reduce((sum, other) => sum + settle(player, other, outcome, false), loot);
  delete stars[stall];
  const holding = hold(player, { stall, index: 1 }, { team, partners });
  return done({ ...fought, loot: all, beaten: before, holding });
}
