import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import type { CmdBattleResultInfo } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { enemyTeam, scaleTeam, teamOf } from '#world/kit/battles';
import type { Team } from '#world/kit/fight';
import { powerOf, talentOf } from '#world/kit/partners';
import { requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import {
  type Holding,
  holdingAt,
  isNightStall,
  marketOf,
  nightStalls,
  type StallPlaceKey,
  streetStalls,
  woundsKey,
} from './holdings';

const HEALING_TIME = 2 * HOUR;
const WHOLE = 100;
/** Enemy groups that guard the night market, by the stall's level. */
const NIGHT_GUARDS: Readonly<Record<number, number>> = { 1: 2302, 2: 2303, 3: 2305 };

/** Partner or guard who defends a place, with the current health (`hp`). */
export interface Defender {
  readonly id: number;
  readonly power: number;
  readonly hp: number;
  readonly maxHp: number;
  readonly order: number;
}

interface Defence {
  readonly team: Team;
  readonly members: readonly Defender[];
}

/** Current health of the nth defender, from 0 to 1. Always 1 on the streets, where wounds don't last. */
function healthOf(player: Player, place: StallPlaceKey, nth: number): number {
  const wounds = isNightStall(place.stall) ? marketOf(player, place.stall).wounds[woundsKey(place)] : undefined;
  if (!wounds) return 1;
  const healed = Math.min(1, (player.world.clock.now() - wounds.at) / HEALING_TIME);
  return 1 - (wounds.lost[nth] ?? 0) * (1 - healed);
}

function withWounds(player: Player, place: StallPlaceKey, whole: Team, powerAt: (nth: number) => number): Defence {
  const fighters = whole.fighters.map((fighter, nth) => {
    const most = fighter.attributes.get(eAttributeType.maxHp) ?? 0;
    return { ...fighter, hp: Math.round(most * healthOf(player, place, nth)), most };
  });
  return {
    team: { ...whole, fighters },
    members: fighters.map(({ talentRefId: id, hp, most: maxHp, order = 0 }, nth) => ({
      id,
      hp,
      maxHp,
      order,
      power: powerAt(nth),
    })),
  };
}

/** Partners who defend a place that a player holds, with their current health. */
export function holderDefence(player: Player, holding: Holding): Defence {
  const holder = requirePlayer(player.world, holding.player);
  const talents = holding.partners.flatMap((id) => talentOf(holder, id) ?? []);
  return withWounds(player, holding, teamOf(holder, talents), (nth) => powerOf(holder, holding.partners[nth]!));
}

/** Guards who defend a place that no player holds, with their current health. */
export function guardDefence(player: Player, place: StallPlaceKey): Defence {
  const group = streetStalls.get(place.stall)?.groupId ?? NIGHT_GUARDS[nightStalls.get(place.stall)!.level]!;
  const team = enemyTeam(group);
  return withWounds(player, place, team, () => Number(team.player.power) / team.fighters.length);
}

/** Team that defends a place, with its current health: the holder's partners or, at a free place, guards. */
export function defenceAt(player: Player, place: StallPlaceKey): Defence {
  const holding = holdingAt(player, place);
  return holding ? holderDefence(player, holding) : guardDefence(player, place);
}

/** Team that defends a place against `own`. Guards and bots get attack and health in proportion to their power. */
export function opposingTeam(player: Player, place: StallPlaceKey, own: Team): Team {
  const { team } = defenceAt(player, place);
  const holding = holdingAt(player, place);
  return holding && !requirePlayer(player.world, holding.player).isNeighbour ? team : scaleTeam(team, own);
}

export const defencePower = ({ members }: Defence): number => members.reduce((sum, { power }) => sum + power, 0);

type Lineup = MessageBody<CmdBattleResultInfo>['enemyLineup'];

/** Remaining health of each fighter after a fight, from 0 to 1. */
export const remainingHealth = (lineup: Lineup): number[] =>
  (lineup?.talent ?? []).map(({ curHp = 0, maxHp = 0 }) => (Number(maxHp) > 0 ? Number(curHp) / Number(maxHp) : 0));

/** Average of values from 0 to 1, in whole percent. */
export const averagePercent = (shares: readonly number[]): number =>
  Math.round((WHOLE * shares.reduce((sum, share) => sum + share, 0)) / Math.max(1, shares.length));

/** Saves the defenders' remaining health after an attack on the night market. It recovers within `HEALING_TIME`. */
export function saveWounds(player: Player, place: StallPlaceKey, left: readonly number[]): void {
  if (!isNightStall(place.stall)) return;
  marketOf(player, place.stall).wounds[woundsKey(place)] = {
    at: player.world.clock.now(),
    lost: Object.fromEntries(left.map((share, nth) => [nth, 1 - share])),
  };
}
