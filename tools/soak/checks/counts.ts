import { isDeepStrictEqual } from 'node:util';
import { itemRewardRef } from '#data/ref/tables/tables';
import { MAX_FAST_CHALLENGES } from '#features/contests/arena/ArenaRules';
import { MAX_QUICK_ATTEMPTS } from '#features/festivals/observatory/ObservatoryRules';
import { vehicleRef } from '#features/partners/vehicle/tables';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, DynamicLotteryTimes, TreasureCostType, WishTreeCostType } from '#protocol/net';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Clock, DAY } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { friendsOf } from '#world/kit/friends';
import { DIAMONDS, grant, items, MONEY } from '#world/kit/goods';
import { talentsOf } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { runAllActivities } from '#world/testing/past';
import { createWorld } from '#world/world';
import { Branch } from '../Branch';
import { enter, type SavedMoment } from '../exploreRequests';
import { RandomRequests } from '../RandomRequests';
import { findRounds } from '../roundRequests';
import { startAnywhere } from '../startAnywhere';

/** Saved data that may differ. The comments give the reasons. */
const IGNORED_FIELDS = [
  // Logs with an entry for each request: savings in the treasure pot, and donations to the common feast.
  /^record\.features\.rounds\.\d+\.own\.state\.saves\./,
  /\.reception\.\d+\.own\.logs\./,
  // Logs of guilds and of flowers for friends, and the flowers with which friends answer each gift.
  /^servers\.\d+\.guilds\.guilds\.\d+\.log\b/,
  /^servers\.\d+\.friendFlowers\.log\b/,
  /^servers\.0\.timeline\.moments\b/,
  // Winners at the treasure wheel: ten turns at once only announce special prizes.
  /^servers\.\d+\.treasures\b/,
];

/**
 * Fields that may differ by less than `tolerance`: a discount for several units at once is rounded only once, not for
 * each unit. The first line is for gold and wages, the second for diamonds and for events that count spent diamonds.
 */
const ROUNDED_FIELDS: readonly (readonly [field: RegExp, tolerance: number])[] = [
  [/^record\.(?:items\.100001|features\.street\.shops\.\d+\.wages)$/, 50],
  [/^record\.(?:items\.100002|features\.rounds\.\d+\.own\.(?:state\.rest|(?:goals|spent)\.counts\.\d+))$/, 5],
];

type Body = Readonly<Record<string, unknown>>;
type Step = readonly [code: ReqCode, body: Body];

/** A request for several units, and the single requests that must have the same result. */
interface Pair {
  readonly once: Step;
  /** Creates the single requests. `answer` is the response to the request for several units. */
  readonly singles: (answer: object) => readonly Step[];
  /** Requests that prepare the player. Both copies of the server get them first. */
  readonly before?: readonly Step[];
  /** Whether the request for several units does as much as possible, instead of being refused. */
  readonly isFlexible?: boolean;
}

const START = Date.UTC(2026, 5, 1, 4);
const TRIES = 3000;
const MAX_COUNT = 10;
/** Number of accepted requests for each command code, after which the code isn't tried again. */
const MAX_SAMPLES = 3;
/** Requests that aren't sent. The comments give the reasons. */
const EXCLUDED: readonly ReqCode[] = [
  CmdCode.GuildExit,
  // Orders have random ids.
  CmdCode.GetGameOrderId,
  // The number of caught red packets replaces the one before.
  CmdCode.SpringFestivalRedPackRainEnd,
  // Some cards prolong a deal. Since this check draws the same cards each time, the deal might never end.
  CmdCode.BargainOneKeyPass,
];
const CODES = (Object.keys(CmdProto.requests).map(Number) as ReqCode[]).filter((code) => !EXCLUDED.includes(code));

const INGOTS = 100005;
const SUIT_FOOD = [200067, 200068];
const INVALID_COUNTS = [0, -1, 2 ** 31 - 1];

/** Fields that contain a number of units, also in nested messages. */
const COUNT_FIELD = /^(?:count|useCount|saleCount|buyCount|quickCount|addLevel)$/;
/** Largest numbers of units that some requests accept at once. */
const MAX_COUNTS: Partial<Record<ReqCode, number>> = {
  [CmdCode.ArenaFastChallenge]: MAX_FAST_CHALLENGES,
  [CmdCode.ObservatoryStageBattle]: MAX_QUICK_ATTEMPTS,
};
/** Requests for which the client only offers one or ten units. */
const ONE_OR_TEN: readonly ReqCode[] = [CmdCode.CyclicityActivitySummon, CmdCode.VehicleRefinementRandom];
/**
 * Requests that may differ from several single ones. Goods of the caravan are bought piece by piece. A suit keeps the
 * experience that exceeds its stage. Ten injections for a pet stop at the end of its soul level.
 */
const UNEQUAL: readonly ReqCode[] = [CmdCode.SilkRoadBuy, CmdCode.SuitLevelUp, CmdCode.PetInject];
/** Fields that choose between one and ten draws, with the values for both. */
const DRAWS: Partial<Record<ReqCode, readonly [field: string, one: number, ten: number]>> = {
  [CmdCode.ClothesShowLottery]: ['times', DynamicLotteryTimes.ONE_TIMES, DynamicLotteryTimes.TEN_TIMES],
  [CmdCode.LimitLottery]: ['times', DynamicLotteryTimes.ONE_TIMES, DynamicLotteryTimes.TEN_TIMES],
  [CmdCode.DynamicTreasure]: ['costType', TreasureCostType.OnceTreasure, TreasureCostType.TenTreasure],
  [CmdCode.WishTree]: ['costType', WishTreeCostType.OnceSummon, WishTreeCostType.TenSummon],
};

/** Requests for everything at once, with the code and the id field of the requests for single things. */
const ALL_AT_ONCE: Partial<Record<ReqCode, readonly [all: Body, single: ReqCode, field: string, others?: Body]>> = {
  [CmdCode.DyLimitRewardActivityReward]: [{ refId: 0 }, CmdCode.DyLimitRewardActivityReward, 'refId'],
  [CmdCode.DynamicEasyPassTakeLevelReward]: [{ level: 0 }, CmdCode.DynamicEasyPassTakeLevelReward, 'level'],
  [CmdCode.DynamicGrowFundOnceReward]: [{}, CmdCode.DynamicGrowFundReward, 'refId'],
  [CmdCode.EmailDelete]: [{ emailId: 0 }, CmdCode.EmailDelete, 'emailId'],
  [CmdCode.EmailReceive]: [{ emailId: 0 }, CmdCode.EmailReceive, 'emailId'],
  [CmdCode.FarmHarvest]: [{ quick: true }, CmdCode.FarmHarvest, 'index', { quick: false }],
  [CmdCode.FriendRewardGift]: [{ playerId: 0 }, CmdCode.FriendRewardGift, 'playerId'],
  [CmdCode.FriendSendGift]: [{ playerId: 0 }, CmdCode.FriendSendGift, 'playerId'],
  [CmdCode.GlobalTalentGift]: [{ refId: 0 }, CmdCode.GlobalTalentGift, 'refId'],
  [CmdCode.MainTakePassRewardOneKey]: [{}, CmdCode.MainTakePassReward, 'stageRefId'],
  [CmdCode.RankStageAllReward]: [{}, CmdCode.RankStageReward, 'rewardId'],
};

/** Ids of mails and fields, and levels. Other ids of single things are in the response to the request for all. */
const SMALL_IDS = Array.from({ length: 100 }, (_, i) => i + 1);

const numbersIn = (value: unknown): number[] =>
  typeof value === 'object' && value
    ? Object.values(value).flatMap(numbersIn)
    : typeof value === 'number'
      ? [value]
      : [];

const usableItems = items.filter(({ effectType, type }) => effectType > 0 || type === CmdItemType.friendFlower);
const choices = loadRows(itemRewardRef).map(({ id }) => id);

const vehicles = loadRows(vehicleRef).map(({ id }) => id);

/** Valid values for some fields of requests, by the field's name. Responses rarely contain such values. */
const fieldValues = (player: Player): Readonly<Record<string, readonly unknown[]>> => ({
  composeRefId: vehicles,
  // Item uses that need a choice, a partner or a friend
  extParams: [
    ...choices,
    ...talentsOf(player).map(({ talentRefId }) => talentRefId),
    ...friendsOf(player).map(({ id }) => id),
  ].map((id) => `{id:${id}}`),
  itemId: SUIT_FOOD,
  itemRefId: usableItems.map(({ refId }) => refId),
});

const hasCount = (body: Body): boolean => !isDeepStrictEqual(withCount(body, 1), withCount(body, 2));

/** Copies a request, with `count` in all fields for a number of units. */
function withCount(body: Body, count: number): Body {
  const change = (name: string, value: unknown): unknown => {
    if (Array.isArray(value)) return value.map((one) => change(name, one));
    if (typeof value === 'object' && value) return withCount(value as Body, count);
    return COUNT_FIELD.test(name) ? count : value;
  };
  return Object.fromEntries(Object.entries(body).map(([name, value]) => [name, change(name, value)]));
}

/** Creates requests that must have the same result. Returns undefined if `code` has no way to request several units. */
function createPair(code: ReqCode, body: Body, random: () => number): Pair | undefined {
  const repeat = (step: Step, count: number): Step[] => Array.from({ length: count }, () => step);
  if ('targetLevel' in body) {
    const target = Math.ceil(random() ** 2 * 100);
    const levels = Array.from({ length: target }, (_, i) => i + 1);
    const to = (targetLevel: number): Step => [code, { ...body, targetLevel }];
    return { once: to(target), singles: () => levels.map(to), isFlexible: true };
  }
  const draws = DRAWS[code];
  // Pool 3 only offers single draws.
  if (code === CmdCode.WishTree && body.refId === 3) return undefined;
  if (draws) {
    const [field, one, ten] = draws;
    const [once, single] = [ten, one].map((value): Step => [code, { ...body, [field]: value }]) as [Step, Step];
    // The first ten draws can contain a gift, and the first single draw can be free.
    return { before: [once, single], once, singles: () => repeat(single, 10) };
  }
  if (code === CmdCode.VehicleQuickCompose) {
    const [composeRefId] = body.composeRefId as number[];
    const single: Step = [CmdCode.VehicleCompose, { composeRefId, count: 1 }];
    return { once: [code, body], singles: () => repeat(single, 20), isFlexible: true };
  }
  const all = ALL_AT_ONCE[code];
  if (all) {
    const [fields, single, field, others] = all;
    const { activityId } = body;
    const step = (id: number): Step => [single, { activityId, ...others, [field]: id }];
    const singles = (answer: object): Step[] => [...new Set([...SMALL_IDS, ...numbersIn(answer)])].map(step);
    return { once: [code, { ...body, ...fields }], singles, isFlexible: true };
  }
  if (!hasCount(body) || UNEQUAL.includes(code)) return undefined;
  const { [code]: most = MAX_COUNT } = MAX_COUNTS;
  const count = ONE_OR_TEN.includes(code) ? 10 : 2 + Math.floor(random() * (most - 1));
  return { once: [code, withCount(body, count)], singles: () => repeat([code, withCount(body, 1)], count) };
}

/**
 * Plays with random requests on two copies of a server. Where several units can be requested, one copy gets a single
 * request for all of them, and the other copy a request for each. Returns the differences between the copies.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const random = createSeededRandom('counts', seed);
  const [moment, restoreCalendar] = await startWithAllActivities(seed, random);
  let twins = new Twins(await Branch.open(moment), await Branch.open(moment));
  const values = fieldValues(twins.player);
  const requests = new RandomRequests(random, (field) =>
    random() < 0.8 ? pickRandom(values[field] ?? [], random) : undefined,
  );
  requests.rounds = await findRounds(moment, CODES);
  const paired = CODES.filter((code) => createPair(code, requests.create(code), random));
  const samples = new Map<string, number>();
  const faults: string[] = [];
  // The first request about the caravan gives the player money for trading.
  twins.sendBoth([CmdCode.SilkRoadInfo, {}]);
  // Claiming all mails also marks mails without attachments as read.
  for (const emailId of SMALL_IDS) twins.sendBoth([CmdCode.EmailRead, { emailId }]);
  for (let i = 0; i < TRIES; i++) {
    const code = pickRandom(random() < 0.7 ? paired : CODES, random)!;
    const body = requests.create(code);
    // Each item has an effect of its own.
    const sample = code === CmdCode.ItemUse ? `${code} ${body.itemRefId}` : `${code}`;
    if ((samples.get(sample) ?? 0) >= MAX_SAMPLES) continue;
    const pair = createPair(code, body, random);
    twins.luck = random();
    if (!pair) {
      requests.learn(twins.sendBoth([code, body]));
      continue;
    }
    const found = twins.compare(pair);
    if (!found) continue;
    samples.set(sample, (samples.get(sample) ?? 0) + 1);
    if (hasCount(body) && samples.get(sample) === 1)
      for (const count of INVALID_COUNTS)
        if (twins.changesData([code, withCount(body, count)])) found.push(`accepts the count ${count}`);
    if (found.length === 0) continue;
    faults.push(`${CmdCode[code]} ${JSON.stringify(pair.once[1])}: ${found.slice(0, 8).join('; ')}`);
    twins = await twins.restart(moment);
  }
  await twins.close();
  restoreCalendar();
  return faults;
}

async function startWithAllActivities(seed: number, random: () => number): Promise<[SavedMoment, () => void]> {
  Math.random = createSeededRandom('game', seed);
  const time = START + Math.floor(random() * 7 * DAY);
  const world = await createWorld({ clock: new Clock(() => time) });
  startAnywhere(world, random);
  const age = world.clock.dayOf() - world.clock.dayOf(world.store.data.openTime);
  const restoreCalendar = runAllActivities(age - Math.floor(random() * 10));
  const player = enter(world);
  const { id, record } = player;
  grant(
    player,
    vehicles.map((kind) => ({ id: kind, count: 10 })),
  );
  // The client only requests levels of partners that the player can pay. The server refuses others.
  record.items[INGOTS] = 1e12;
  // A player who lacks money gets the income of the next seconds early.
  record.items[MONEY] = 1e12;
  // Single draws can win the diamonds that pay for the next ones. Ten draws at once need all diamonds in advance.
  record.items[DIAMONDS] = 1e6;
  const save = JSON.stringify(world.store.data);
  await world.close();
  return [{ save, time, playerId: id }, restoreCalendar];
}

/** Two copies of a server that get the same requests, except that one gets a request for each unit. */
class Twins {
  /** Result of all random draws, so that both copies draw the same. */
  luck = 0;

  constructor(
    private readonly bulk: Branch,
    private readonly single: Branch,
  ) {}

  get player(): Player {
    return this.bulk.player;
  }

  sendBoth(step: Step): object {
    const answer = this.send(this.bulk, step);
    this.send(this.single, step);
    return answer instanceof Refusal ? {} : answer;
  }

  /** Returns the differences, or undefined if both copies refuse everything. */
  compare({ before = [], once, singles: createSingles, isFlexible }: Pair): string[] | undefined {
    for (const step of before) this.sendBoth(step);
    const answer = this.send(this.bulk, once);
    const singles = createSingles(answer);
    let accepted = 0;
    let refusal: Refusal | undefined;
    for (const step of singles) {
      const one = this.send(this.single, step);
      if (!(one instanceof Refusal)) accepted++;
      else {
        refusal = one;
        if (!isFlexible) break;
      }
    }
    if (answer instanceof Refusal) {
      if (accepted === 0) return undefined;
      if (isFlexible || accepted === singles.length)
        return [`refused with "${answer.message}", but ${accepted} single requests were accepted`];
      for (const step of singles.slice(0, accepted)) this.send(this.bulk, step);
    } else if (accepted === 0 && !isFlexible)
      return [`accepted, but a single request refused with "${refusal?.message}"`];
    // Some data is only updated at the beginning of the next request.
    this.sendBoth([CmdCode.HeartBeat, {}]);
    return findDifferences(dataOf(this.bulk), dataOf(this.single));
  }

  changesData(step: Step): boolean {
    const before = dataOf(this.bulk);
    this.sendBoth(step);
    return findDifferences(before, dataOf(this.bulk)).length > 0;
  }

  /** Closes both copies, and returns two new ones that continue with the same data. */
  async restart(moment: SavedMoment): Promise<Twins> {
    const now = { ...moment, save: JSON.stringify(this.bulk.world.store.data) };
    await this.close();
    return new Twins(await Branch.open(now), await Branch.open(now));
  }

  async close(): Promise<void> {
    await this.bulk.close();
    await this.single.close();
  }

  private send(branch: Branch, [code, body]: Step): object {
    Math.random = () => this.luck;
    return branch.send(code, body);
  }
}

/** Saved data of the player and of all servers. Leaves out the session, which counts broadcasts. */
function dataOf({ player, world }: Branch): object {
  const { visit, ...record } = player.record;
  return JSON.parse(JSON.stringify({ record, servers: world.store.data.servers }));
}

function findDifferences(bulk: unknown, single: unknown, path = ''): string[] {
  if (isDeepStrictEqual(bulk, single) || IGNORED_FIELDS.some((field) => field.test(path))) return [];
  const difference = Math.abs(Number(bulk) - Number(single));
  if (ROUNDED_FIELDS.some(([field, tolerance]) => field.test(path) && difference < tolerance)) return [];
  // Features create their data at the first request that needs it.
  if ((bulk === undefined || single === undefined) && /^(?:record\.features|servers\.\d+)\.\w+$/.test(path)) return [];
  if (typeof bulk !== 'object' || typeof single !== 'object' || !bulk || !single)
    return [`${path} is ${JSON.stringify(bulk)} at once, ${JSON.stringify(single)} one by one`];
  const keys = new Set([...Object.keys(bulk), ...Object.keys(single)]);
  return [...keys].flatMap((key) =>
    findDifferences((bulk as Body)[key], (single as Body)[key], path ? `${path}.${key}` : key),
  );
}
