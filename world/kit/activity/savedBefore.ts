import { ShopItemBuyType } from '#framework/enums/shops';
import { eReceiveStatus } from '#framework/enums/views';
import type { ActivityFile } from './files';

/** Converts old saves, which don't split the data of an activity into parts such as tasks and packs. */

type Counts = Record<number, number>;

const goals = (counts: Counts, taken: readonly unknown[]) => ({ day: 1, counts, taken });
const total = ({ count, taken = [], rewardIds = taken }: any) => ({ goals: goals({ 1: count }, rewardIds) });
const tasks = ({ progress, claimed, boxes = {}, renewed = {} }: any) => ({ progress, claimed, boxes, renewed });
const packs = (bought: Counts) => ({ day: 0, bought });

const mapOf = <T, V>(by: Record<number, T>, read: (one: T) => V): Record<string, V> =>
  Object.fromEntries(Object.entries(by).map(([id, one]) => [id, read(one)]));

/** Converts a day of the server's clock to the day of the round, counted from 1. */
type DayOf = (day: number) => number;

type Read = (state: any, file: ActivityFile, dayOf: DayOf) => Record<string, object>;

const parts: Partial<Record<ActivityFile['type'], Read>> = {
  FirstCharge: ({ paid, tiers }) => ({
    tiers: goals(
      { 1: paid },
      tiers.flatMap(({ refId, status }: any) => (status === eReceiveStatus.isReceive ? refId : [])),
    ),
    days: Object.fromEntries(
      tiers.flatMap(({ refId, activeTime: start, receivedDays: received }: any) =>
        start ? [[refId, { start, received }]] : [],
      ),
    ),
  }),
  GrowFundActivity: ({ buy, ...steps }, { tables }) => ({
    steps,
    page: packs(buy ? { [(tables.growFundTypeRef as any)[0].refId]: 1 } : {}),
  }),
  GarmentShop: ({ bought, wasThere }) => ({ goods: packs(bought), visit: { wasThere } }),
  selectShop: (own: Record<number, { buyCount: number; chosen: number[] }>) => ({
    packs: packs(mapOf(own, ({ buyCount }) => buyCount)),
    chosen: mapOf(own, ({ chosen }) => chosen),
  }),
  LimitBuyGiftActivity: ({ counts, days, month }) => ({
    gifts: { ...packs(counts), periods: { [ShopItemBuyType.MONTHLY]: month } },
    days,
  }),
  DyCumulativeCharge: total,
  DiamondConsume: total,
  AccRecharge: total,
  DailyRecharge: ({ day, count, rewardIds: taken }, _, dayOf) => ({
    goals: { day: dayOf(day), counts: { [dayOf(day)]: count }, taken },
  }),
  SignInRecharge: ({ days, last, taken }, _, dayOf) => ({
    goals: goals(Object.fromEntries(Array.from({ length: days }, (__, i) => [dayOf(last) - i, 1])), taken),
  }),
  StochasticRechargeActivity: ({ day, count, rewardIds: taken }) => ({
    goals: { day, counts: { [day]: count }, taken },
  }),
  HorsePet: ({ day, count }, { tables }, dayOf) => ({
    packs: { day: dayOf(day), bought: { [(tables.horsePetRef as any).at(-1).refId]: count } },
  }),
  DyLimitRewardActivity: ({ progress, taken, power, income }) => ({
    before: { power, income },
    goals: goals({ 1: progress }, taken),
  }),
  SevenDayActivity: (state) => ({
    tasks: tasks(state),
    packs: packs(state.bought),
    points: goals({}, state.taken),
    tips: { ignoreTips: state.ignoreTips },
  }),
  SevenHappy: (state) => ({
    tasks: tasks(state),
    charges: goals(state.paid, state.taken),
    goods: packs(state.bought),
    exchange: packs(state.exchanged),
  }),
  TalentTaskActivity: (state) => ({ begin: {}, tasks: tasks(state) }),
  EasyPassActivity: (state) => ({ state, tasks: tasks(state), exchange: packs(state.exchanged) }),
  CyclicityActivity: (state) => ({
    state,
    tasks: tasks(state.tasks),
    draws: goals({ 1: state.draws }, state.progressReward),
    ranking: { score: state.draws, isPaid: state.rankReward.length > 0 },
    charge: goals({ 1: state.chargeVipExp }, state.chargeReward),
    plan: goals(state.buyInvestment ? { 1: 1 } : {}, state.investmentReward),
    collection: packs(state.collected),
  }),
  LimitRankActivity: ({ score, bought, exchanged, alreadyReceived: isPaid }) => ({
    lamps: packs(bought),
    exchange: packs(exchanged),
    ranking: { score, isPaid },
  }),
  RankActivity: ({ gifts, ...own }) => ({ ranking: own, gifts: packs(gifts) }),
  LimitBenefits: ({ bought }) => ({ packs: packs(bought) }),
  TravelMerchant: (bought) => ({ gifts: packs(bought) }),
  OneYuanBuyActivity: ({ taken }) => ({
    packs: packs(Object.fromEntries(taken.map((refId: number) => [refId, 1]))),
  }),
};

/** Splits an activity's saved data into parts, if an older version saved all of it in a single part named `state`. */
export function splitSavedState(file: ActivityFile | undefined, own: Record<string, object>, firstDay: number) {
  const { state, ...others } = own;
  return state && Object.keys(others).length === 0 ? convertToParts(file, state, firstDay) : own;
}

/** Splits an activity's data from an old save into parts. `firstDay` is the first day of the round. */
export const convertToParts = (
  file: ActivityFile | undefined,
  state: object,
  firstDay: number,
): Record<string, object> => (file && parts[file.type]?.(state, file, (day) => day - firstDay + 1)) ?? { state };
