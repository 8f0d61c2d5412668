import type { ActivityFile } from './files';

/** Worlds that were saved before activities had parts: what players did in rounds that still run goes on in these. */

type Counts = Record<number, number>;

const goals = (counts: Counts, taken: readonly unknown[]) => ({ day: 1, counts, taken });
const total = ({ count, taken = [], rewardIds = taken }: any) => ({ goals: goals({ 1: count }, rewardIds) });
const tasks = ({ progress, claimed, boxes = {}, renewed = {} }: any) => ({ progress, claimed, boxes, renewed });
const packs = (bought: Counts) => ({ day: 0, bought });

const parts: Partial<Record<ActivityFile['type'], (state: any) => Record<string, object>>> = {
  DyCumulativeCharge: total,
  DiamondConsume: total,
  AccRecharge: total,
  DyLimitRewardActivity: ({ progress, taken, power, income }) => ({
    ...{ before: { power, income }, goals: goals({ 1: progress }, taken) },
  }),
  SevenDayActivity: (state) => ({
    ...{ tasks: tasks(state), packs: packs(state.bought), points: goals({}, state.taken) },
    tips: { ignoreTips: state.ignoreTips },
  }),
  SevenHappy: (state) => ({
    ...{ tasks: tasks(state), charges: goals(state.paid, state.taken) },
    ...{ goods: packs(state.bought), exchange: packs(state.exchanged) },
  }),
  TalentTaskActivity: (state) => ({ begin: {}, tasks: tasks(state) }),
  EasyPassActivity: (state) => ({ state, tasks: tasks(state), exchange: packs(state.exchanged) }),
  CyclicityActivity: (state) => ({
    ...{ state, tasks: tasks(state.tasks), draws: goals({ 1: state.draws }, state.progressReward) },
    ranking: { score: state.draws, isPaid: state.rankReward.length > 0 },
    charge: goals({ 1: state.chargeVipExp }, state.chargeReward),
    plan: goals(state.buyInvestment ? { 1: 1 } : {}, state.investmentReward),
    collection: packs(state.collected),
  }),
  LimitRankActivity: ({ score, bought, exchanged, alreadyReceived: isPaid }) => ({
    ...{ lamps: packs(bought), exchange: packs(exchanged), ranking: { score, isPaid } },
  }),
  LimitBenefits: ({ bought }) => ({ packs: packs(bought) }),
  TravelMerchant: (bought) => ({ gifts: packs(bought) }),
  OneYuanBuyActivity: ({ taken }) => ({
    packs: packs(Object.fromEntries(taken.map((refId: number) => [refId, 1]))),
  }),
};

export const partsOf = (file: ActivityFile | undefined, state: object): Record<string, object> =>
  (file && parts[file.type]?.(state)) ?? { state };
