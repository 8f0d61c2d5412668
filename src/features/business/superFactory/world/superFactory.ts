import { playerLevelRef } from '#data/ref/tables/tables';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdSuperFactoryInfo,
  type CmdSuperFactoryPlunderInfo,
  type CmdTalentPlunderInfo,
  SuperFactoryState,
} from '#protocol/net';
import { MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { fightWithOutcome, teamOf } from '#world/kit/battles';
import { constantNumber, constantText } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { powerOf, talentOf, talentsOf } from '#world/kit/partners';
import { botsOf, publicProfile, REGULAR_BOTS_PER_SERVER, requirePlayer } from '#world/kit/people';
import { hasPrivilege, hasPrivilegeOfRow } from '#world/kit/privileges';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import {
  earlyProductionOutput,
  FACTORY_TEAM_SIZE,
  findRaidTier,
  outputAfterRaids,
  raidYield,
  topTeamPower,
} from '../SuperFactoryRules';
import { superFactoryPlunderRewardRef, superFactoryRef, superFactoryRewardRef } from '../tables';

const LEVEL = 1;
/** Seconds by which a client's clock may be ahead. Productions count as finished that much earlier. */
const CLOCK_TOLERANCE = 1;
/** Maximum number of raid targets for each factory, and the power of the targets relative to the player's. */
const MAX_TARGETS = 12;
const STRENGTHS = [0.4, 0.7, 0.95, 1.12, 0.5, 0.8, 1, 1.15, 0.55, 0.85, 1.05, 1.18] as const;
/** Interval at which a bot raids one production of each player. */
const RAID_INTERVAL = 90 * MINUTE;

const factories = loadRows(superFactoryRef);
const rewards = loadRows(superFactoryRewardRef);
const tiers = loadRows(superFactoryPlunderRewardRef);
const levels = loadRows(playerLevelRef);

const price = (key: string) => resolveGoods(constantText(key));
/** Maximum number of raids on one production, without and with the guard privilege. */
const [limit = 0, guardedLimit = 0] = constantText('canPlunderCount').split('_').map(Number);

interface Production {
  /** Start of the production: server time in milliseconds, rounded down to a full second. */
  readonly startTime: number;
  readonly talents: readonly number[];
  readonly product: number;
  /** Names of the bots who raided the production. */
  readonly raiders: string[];
}

interface Memory {
  readonly productions: Record<number, Production>;
  cheers: number;
  /** Game day on which the raids were counted: all of the player's raids (`raids`), and each partner's (`tired`). */
  day: number;
  raids: number;
  tired: Record<number, number>;
  /** Number of the player's successful raids on each bot's production, by "botId_factoryId_endTime". */
  robbed: Record<string, number>;
}

const memory = definePlayerState<Memory>('superFactory', () => ({
  productions: {},
  cheers: 0,
  day: -1,
  raids: 0,
  tired: {},
  robbed: {},
}));

const today = (player: Player): Memory => resetDaily(memory(player), player.world, { raids: 0, tired: {} });

const rewardOf = (product: number) => rewards.find((row) => row.level === LEVEL && row.product === product)!;
const endOf = ({ startTime, product }: Production): number => startTime + rewardOf(product).time * SECOND;
const isDone = (player: Player, production: Production): boolean =>
  endOf(production) - CLOCK_TOLERANCE * SECOND <= player.world.clock.now();

/** Factories that the player's level or a privilege has unlocked. */
const openFactories = (player: Player) =>
  factories.filter(
    ({ level, systemPrivilegeRefId }) =>
      isFeatureOpen(player, eOpenRefId.supper) &&
      (player.record.level >= level || hasPrivilegeOfRow(player, systemPrivilegeRefId)),
  );

/** Unlocked factories, and locked ones that still hold a production after their privilege has expired. */
function usedFactories(player: Player) {
  const open = openFactories(player);
  return factories.filter((row) => open.includes(row) || row.refId in memory(player).productions);
}

function requireFactory(player: Player, refId: number, among = openFactories(player)) {
  const row = among.find((one) => one.refId === refId);
  if (!row) throw new Refusal('工坊还没有开工');
  return row;
}

function infoOf(player: Player, refId: number): MessageBody<CmdSuperFactoryInfo> {
  const production = memory(player).productions[refId];
  if (!production) return { refId, level: LEVEL, state: SuperFactoryState.free };
  return {
    refId,
    level: LEVEL,
    state: isDone(player, production) ? SuperFactoryState.canReceived : SuperFactoryState.producing,
    startTime: production.startTime,
    talentRefId: [...production.talents],
    productId: production.product,
    plunderedCount: production.raiders.length,
    plunderName: production.raiders,
  };
}

/** Refuses a team unless it consists of five different partners who have reached the minimum level. */
function requireTeam(player: Player, team: readonly number[]): void {
  const least = constantNumber('superFactoryTalentMinLevel');
  if (team.length !== FACTORY_TEAM_SIZE || new Set(team).size !== FACTORY_TEAM_SIZE)
    throw new Refusal('要五位伙伴一起去');
  if (team.some((id) => (talentOf(player, id)?.level ?? 0) < least)) throw new Refusal('有伙伴的等级还不够');
}

function collect(player: Player, refId: number, isEarly: boolean) {
  const own = memory(player);
  const production = own.productions[refId];
  if (!production) throw new Refusal('工坊里没有货');
  const row = rewardOf(production.product);
  const raids = production.raiders.length;
  const elapsed = (player.world.clock.now() - production.startTime) / SECOND;
  const isReady = isDone(player, production);
  if (!isReady && !isEarly) throw new Refusal('还没有完工');
  if (!isReady) deduct(player, price('superFactoryFastCompleteCost'));
  const count = isReady
    ? outputAfterRaids(row.resources, raids, constantNumber('plunderLossExt'))
    : Math.floor(earlyProductionOutput(row, raids, elapsed));
  delete own.productions[refId];
  recordAction(player, 'factory', 1, refId);
  return grant(player, count > 0 ? [{ id: row.product, count }] : []);
}

/** Productions of bots that the player can raid. Each bot always has a production, with an end time of its own. */
function targetsOf(player: Player, refId: number): MessageBody<CmdSuperFactoryPlunderInfo>[] {
  const row = rewardOf(requireFactory(player, refId, usedFactories(player)).product1);
  const now = player.world.clock.now();
  const own = Math.max(1, topTeamPower(talentsOf(player).map(({ talentRefId }) => powerOf(player, talentRefId!))));
  const able = botsOf(player).filter((one) => talentsOf(one).length >= FACTORY_TEAM_SIZE);
  const targets = able.map((neighbour, place) => {
    const { playerId } = neighbour.record;
    const shift = (playerId * 7919 + refId * 613) % row.time;
    const round = Math.floor((now / SECOND - shift) / row.time) + 1;
    const endTime = shift + round * row.time;
    return {
      playerInfo: publicProfile(neighbour),
      power: Math.round(own * STRENGTHS[place % STRENGTHS.length]!),
      endTime,
      talents: talentsOf(neighbour)
        .slice(0, FACTORY_TEAM_SIZE)
        .map(({ talentRefId, order }) => ({ talentRefId, order })),
      rewardRefId: row.index,
      plunderedCount: ((playerId + round) % 2) + (memory(player).robbed[`${playerId}_${refId}_${endTime}`] ?? 0),
    };
  });
  return targets.filter(({ plunderedCount }) => plunderedCount < limit).slice(0, MAX_TARGETS);
}

const raidersOf = (player: Player): MessageBody<CmdTalentPlunderInfo>[] =>
  Object.entries(today(player).tired).map(([id, raids]) => ({
    talentRefId: Number(id),
    surplusCount: Math.max(0, constantNumber('plunderMaxCount') - raids),
  }));

function raid(player: Player, refId: number, targetId: number, team: readonly number[]) {
  const own = today(player);
  const target = targetsOf(player, refId).find(({ playerInfo }) => playerInfo?.playerId === targetId);
  if (!target) throw new Refusal('这批货已经没有订单可抢了');
  requireTeam(player, team);
  if (own.raids >= constantNumber('plunderOtherCount')) throw new Refusal('今天的抢单次数用完了');
  if (team.some((id) => (own.tired[id] ?? 0) >= constantNumber('plunderMaxCount')))
    throw new Refusal('有伙伴今天跑累了');
  const power = (topTeamPower(team.map((id) => powerOf(player, id))) * (100 + own.cheers)) / 100;
  const neighbour = requirePlayer(player.world, targetId);
  const result = fightWithOutcome(
    power >= Number(target.power),
    player,
    teamOf(
      player,
      team.map((id) => talentOf(player, id)!),
      power,
    ),
    teamOf(neighbour, talentsOf(neighbour).slice(0, FACTORY_TEAM_SIZE), Number(target.power)),
  );
  own.raids++;
  own.cheers = 0;
  for (const id of team) own.tired[id] = (own.tired[id] ?? 0) + 1;
  recordAction(player, 'raid', 1, refId);
  return { result, reward: result.isVictory ? grant(player, recordRaid(player, refId, target)) : [] };
}

/** Records a successful raid, sends the target's new state to the client, and returns the goods won. */
function recordRaid(player: Player, refId: number, target: MessageBody<CmdSuperFactoryPlunderInfo>) {
  const { robbed } = memory(player);
  const row = rewards.get(target.rewardRefId!)!;
  const own = topTeamPower(talentsOf(player).map(({ talentRefId }) => powerOf(player, talentRefId!)));
  const { plunderRewardExt } = findRaidTier(tiers, (Number(target.power) / own) * 10_000)!;
  const now = player.world.clock.now() / SECOND;
  for (const key of Object.keys(robbed)) if (Number(key.split('_')[2]) < now) delete robbed[key];
  const key = `${target.playerInfo!.playerId}_${refId}_${target.endTime}`;
  robbed[key] = (robbed[key] ?? 0) + 1;
  const plunderedCount = target.plunderedCount! + 1;
  player.tell(CmdCode.SuperFactoryPlunderBc, { info: { ...target, plunderedCount } });
  // Let the client refresh the list of targets: this target can't be raided any more.
  if (plunderedCount >= limit) player.tell(CmdCode.SuperFactoryPlunderRefreshBc, {});
  return [{ id: row.product, count: Math.floor(raidYield(row.resources, plunderRewardExt)) }];
}

defineBotHabit('factoryRaid', REGULAR_BOTS_PER_SERVER * RAID_INTERVAL, (neighbour, players, random) => {
  const time = neighbour.world.clock.now();
  for (const player of players) {
    const most = hasPrivilege(player, PrivilegeType.guard) ? guardedLimit : limit;
    const open = Object.values(memory(player).productions).filter(
      (one) => one.startTime <= time && time < endOf(one) && one.raiders.length < most,
    );
    const production = pickRandom(open, random);
    if (!production) continue;
    production.raiders.push(neighbour.record.nickname);
    if (player.isOnline) player.tell(CmdCode.SuperFactoryPlunderRefreshBc, {});
  }
});

export const requestHandlers: Handlers = {
  [CmdCode.SuperFactoryInfo]: (player) => {
    const { cheers, raids } = today(player);
    return {
      addAtkCount: cheers,
      plunderedCount: raids,
      talentInfo: raidersOf(player),
      info: usedFactories(player).map(({ refId }) => infoOf(player, refId)),
    };
  },
  [CmdCode.SuperFactoryStart]: (player, { refId, talentRefId, productId }) => {
    const { productions } = memory(player);
    const row = requireFactory(player, refId);
    if (productions[refId]) throw new Refusal('工坊正忙着');
    if (productId !== row.product1) throw new Refusal('这里不做这样的货');
    requireTeam(player, talentRefId);
    const busy = Object.values(productions).flatMap(({ talents }) => talents);
    if (talentRefId.some((id) => busy.includes(id))) throw new Refusal('有伙伴正在别的工坊里忙');
    const startTime = Math.floor(player.world.clock.now() / SECOND) * SECOND;
    productions[refId] = { startTime, talents: [...talentRefId], product: productId, raiders: [] };
    return { info: infoOf(player, refId) };
  },
  [CmdCode.SuperFactoryComplete]: (player, { refId, fastComplete }) => {
    const reward = collect(player, refId, fastComplete);
    return { info: infoOf(player, refId), reward };
  },
  [CmdCode.SuperFactoryPlunderList]: (player, { refId }) => ({ info: targetsOf(player, refId) }),
  [CmdCode.SuperFactoryPlunder]: (player, { targetPlayerId, refId, talentRefId }) => {
    const { result, reward } = raid(player, refId, targetPlayerId, talentRefId);
    return { result, reward, talentPlunder: raidersOf(player) };
  },
  [CmdCode.SuperFactoryAddAtk]: (player) => {
    const own = memory(player);
    if (own.cheers >= constantNumber('superFactoryPlunderAddAtkMaxCount')) throw new Refusal('伙伴们已经劲头十足了');
    deduct(player, resolveGoods(levels.get(player.record.level)?.superFactoryAddAtkCost ?? ''));
    return { addAtkCount: ++own.cheers };
  },
  [CmdCode.SuperFactoryPlunderBuyCount]: (player) => {
    deduct(player, price('plunderBuyCost'));
    Object.assign(today(player), { raids: 0, tired: {} });
    return { talentInfo: [] };
  },
};
