import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { deduct, grant, MONEY, resolveGoods } from '#world/kit/goods';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import type { Player } from '#world/Player';
import { type InvestPointRef, InvestRefMgr } from '../../InvestRefMgr';
import { carryBounds, costPerMinute, outputPerMinute, resolveBattle } from '../../InvestRules';
import { broadcastPoints, pointItemId, pointOutputVOs, pointVO } from './messages';
import { donateBotGoods } from './strongholds';
import {
  allHaveAttacksLeft,
  type Battle,
  changeAttacks,
  fighterOf,
  type HoldingEntry,
  newestServerDays,
  type PointHolding,
  type Team,
  teamLevel,
  teamStrength,
  townConditionsOf,
  warOf,
} from './war';

/** Events at a player's map points: a team brought money, was attacked, ran out of money or was withdrawn. */
export const HoldingEvent = { carried: 1, battle: 2, spent: 3, withdrawn: 4 } as const;

const [MAX_LOG_ENTRIES, MAX_BATTLES] = [60, 100];
/** Time after a won battle during which only the winner can occupy the map point. */
const WINNER_RESERVATION = 5 * MINUTE;

const addLogEntry = (player: Player, entry: Omit<HoldingEntry, 'read' | 'time'>): void => {
  if (player.isNeighbour) return;
  const own = fighterOf(player);
  own.log = [{ ...entry, time: player.world.clock.now(), read: false }, ...own.log].slice(0, MAX_LOG_ENTRIES);
};

/** Returns the design row of a map point. Refuses unknown ids. */
export function requirePoint(pointId: number): InvestPointRef {
  const row = InvestRefMgr.it.getPointRef(pointId);
  if (!row) throw new Refusal('河上没有这个地方');
  return row;
}

/** Id of the map point that a team holds; 0 if it holds none. */
export const pointOfTeam = (player: Player, team: number): number => {
  const { holds } = warOf(player);
  const at = Object.keys(holds).find(
    (id) => holds[Number(id)]!.player === player.id && holds[Number(id)]!.team === team,
  );
  return Number(at ?? 0);
};

/** Charges the cost of all occupied map points, adds the produced goods, and withdraws teams without money. */
export function updateHoldings(elder: Player): void {
  const { holds } = warOf(elder);
  const now = elder.world.clock.now();
  for (const [id, hold] of Object.entries(holds)) {
    const [row, player] = [requirePoint(Number(id)), requirePlayer(elder.world, hold.player)];
    while (holds[Number(id)] && hold.last + MINUTE <= now) {
      const town = townConditionsOf(player, row.cityId, hold.guild);
      const cost = costPerMinute(row, newestServerDays(player), town);
      if (hold.coin >= cost) {
        hold.coin -= cost;
        hold.goods += outputPerMinute(row, town);
        hold.last += MINUTE;
      }
      if (hold.coin < cost) releasePoint(elder, Number(id), { type: HoldingEvent.spent });
    }
  }
}

/** Frees a map point. The player gets its goods and the team's money, except for the amount `keeps`. */
export function releasePoint(
  any: Player,
  pointId: number,
  why: Pick<HoldingEntry, 'type'> & Partial<HoldingEntry>,
  keeps = 0,
): void {
  const { holds } = warOf(any);
  const { player: id, goods, coin, since } = holds[pointId]!;
  delete holds[pointId];
  const player = requirePlayer(any.world, id);
  const output = goods > 0 ? [{ id: pointItemId(pointId), count: goods }] : [];
  const money = coin > keeps ? [{ id: MONEY, count: coin - keeps }] : [];
  addLogEntry(player, { pointId, goods, totalTime: any.world.clock.now() - since, ...why });
  if (player.isNeighbour) donateBotGoods(player, output);
  else grant(player, [...money, ...output]);
}

/** Charges the player for the money that a team takes to a map point. Refuses amounts outside the allowed range. */
function payCarriedMoney(
  player: Player,
  row: InvestPointRef,
  partners: readonly number[],
  coin: number,
  had: number,
): void {
  const [least, most] = carryBounds(row, teamLevel(player, partners), newestServerDays(player), had);
  if (!(coin >= Math.min(least, most) && coin <= Math.max(least, most))) throw new Refusal('带的银票不对，再数一数吧');
  if (!player.isNeighbour) deduct(player, resolveGoods(`1_${MONEY}_${coin}`));
}

function requireReadyTeam(player: Player, partners: readonly number[], isFree = false): void {
  if (partners.length !== InvestRefMgr.it.getConfig().teamLimit) throw new Refusal('队伍还没有满员');
  if (!isFree && !allHaveAttacksLeft(player, partners)) throw new Refusal('有伙伴需要歇一歇');
}

/**
 * Id of the map point that a team leaves when it moves to another one; 0 if it holds none. Refuses moves to another
 * town.
 */
function departurePoint({ player, team }: Team, { cityId }: InvestPointRef): number {
  const from = pointOfTeam(player, team);
  if (from && InvestRefMgr.it.getPointCityId(from) !== cityId) throw new Refusal('这支队伍在别的城里');
  return from;
}

/**
 * Sends a team to a free map point, and withdraws it from its previous one. `coin` is the money that the player adds.
 */
export function occupy(who: Team, pointId: number, coin: number): void {
  const { player, guild, team, partners } = who;
  const war = warOf(player);
  const row = requirePoint(pointId);
  const now = player.world.clock.now();
  const won = war.won[pointId];
  const winner = won && won.until >= now ? won : undefined;
  const isFree = winner?.player === player.id && winner.team === team;
  if (war.holds[pointId]) throw new Refusal('这里刚刚有人占下了');
  // Reserve the map point for the winner of the last battle, who may still be watching the replay.
  if (winner && winner.player !== player.id) throw new Refusal('刚打赢的人先挑，过几分钟再来');
  requireReadyTeam(player, partners, isFree);
  const from = departurePoint(who, row);
  const had = war.holds[from]?.coin ?? 0;
  payCarriedMoney(player, row, partners, coin, had);
  if (!isFree) changeAttacks(player, partners, -1);
  delete war.won[pointId];
  if (from) releasePoint(player, from, { type: HoldingEvent.withdrawn }, had);
  const hold: PointHolding = {
    player: player.id,
    guild,
    team,
    partners,
    coin: had + coin,
    since: now,
    last: now,
    goods: 0,
  };
  war.holds[pointId] = hold;
  addLogEntry(player, { type: HoldingEvent.carried, pointId, coin: hold.coin });
  recordAction(player, 'occupy', 1, row.cityId);
  // Send the state of the previous map point, too: the response only contains the new one.
  if (from) sendOwnPoint(player, from);
  broadcastPoints(player, from ? [from, pointId] : [pointId]);
}

const sendOwnPoint = (player: Player, pointId: number): void =>
  player.tell(CmdCode.InvestPointBc, { vos: [pointVO(player, pointId)], outputInfos: pointOutputVOs(player) });

/** Attacks the team that holds a map point. After a win, other players can't occupy the point for five minutes. */
export function attackPoint(who: Team, pointId: number, coin: number): Battle {
  const { player, guild, team, partners } = who;
  const war = warOf(player);
  const row = requirePoint(pointId);
  const hold = war.holds[pointId];
  if (!hold) throw new Refusal('这里已经没有人了');
  if (hold.guild === guild) throw new Refusal('都是自家商会的人');
  requireReadyTeam(player, partners);
  const fromId = departurePoint(who, row);
  const from = war.holds[fromId];
  if (!from) payCarriedMoney(player, row, partners, coin, 0);
  changeAttacks(player, partners, -1);
  const holder = requirePlayer(player.world, hold.player);
  const [atkCoin, defCoin, time] = [from?.coin ?? coin, hold.coin, player.world.clock.now()];
  const { win, atkLeft, defLeft } = resolveBattle(
    { operate: teamStrength(player, partners), coin: atkCoin },
    { operate: teamStrength(holder, hold.partners), coin: defCoin },
  );
  const money = { atkCoin, atkLossCoin: atkLeft, defCoin, defLossCoin: defLeft };
  const battle: Battle = { pointId, attacker: player.id, holder: holder.id, ...money, win, time };
  hold.coin = defLeft;
  if (from) from.coin = atkLeft;
  else if (!player.isNeighbour) grant(player, [{ id: MONEY, count: atkLeft }]);
  const told = { type: HoldingEvent.battle, win: !win, subCoin: defCoin - defLeft, other: player.id };
  if (win) {
    releasePoint(player, pointId, told);
    war.won[pointId] = { player: player.id, team, until: time + WINNER_RESERVATION };
  } else addLogEntry(holder, { ...told, pointId });
  saveBattle(battle, player, holder);
  if (from) sendOwnPoint(player, fromId);
  broadcastPoints(player, from ? [fromId, pointId] : [pointId], [battle]);
  return battle;
}

function saveBattle(battle: Battle, player: Player, holder: Player): void {
  const war = warOf(player);
  war.battles = [battle, ...war.battles].slice(0, MAX_BATTLES);
  for (const one of [player, holder]) {
    if (one.isNeighbour) continue;
    const own = fighterOf(one);
    own.battles = [battle, ...own.battles].slice(0, MAX_BATTLES);
  }
  const { hostile } = fighterOf(holder);
  if (!holder.isNeighbour) hostile[player.id] = (hostile[player.id] ?? 0) + 1;
}
