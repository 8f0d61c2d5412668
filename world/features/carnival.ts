import { chargeKey, chargeState } from '#features/carnival/CarnivalRules';
import { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef, sevenHappyTaskRef } from '#features/carnival/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, dayIn, type Run } from '../kit/activities';
import { countList } from '../kit/counts';
import { DayTasks } from '../kit/dayTasks';
import { goodsOf, grant, itemVO } from '../kit/goods';
import { badge } from '../kit/redPoints';
import { sell } from '../kit/sell';
import { noProgress, type Progress } from '../kit/tasks';
import type { Player } from '../Player';
import type { World } from '../world';

interface Carnival extends Progress {
  /** What she paid on each day. */
  readonly paid: Record<number, number>;
  /** The rewards for that, by `chargeKey`. */
  readonly taken: string[];
  readonly bought: Record<number, number>;
  readonly exchanged: Record<number, number>;
}

const carnival = activity(
  CmdEnumActivityType.SevenHappy,
  (): Carnival => ({ ...noProgress(), paid: {}, taken: [], bought: {}, exchanged: {} }),
);

const tasks = new DayTasks(
  carnival.runs,
  ({ rows }) => rows(sevenHappyTaskRef),
  (player, taskInfos) => {
    player.tell(CmdCode.SevenHappyTaskUpdateBc, { taskInfos });
    lit.tell(player);
  },
);

const stateOf = (player: Player, run: Run<Carnival>, row: Parameters<typeof chargeState>[0]) =>
  chargeState(row, { today: dayIn(player, run), paid: run.state.paid[row.days] ?? 0, taken: run.state.taken });

const lit = badge(
  CmdRedPointType.SevenHappyRed,
  (player) =>
    tasks.isReady(player) ||
    carnival.runs(player).some((run) => run.rows(sevenHappyRef).some((row) => stateOf(player, run, row) === 'ready')),
);

export const handlers: Handlers = {
  // Asked for with each new day, too, which brings a gift.
  [CmdCode.SevenHappyInfo]: carnival.always((player, _, run) => {
    const { paid, taken, bought, exchanged } = run.state;
    lit.tell(player);
    return {
      accumulativeChargeInfos: Object.entries(paid).map(([day, sum]) => ({
        days: Number(day),
        accumulativeCharge: sum,
      })),
      exchangeInfos: countList(exchanged, 'exchangeCount'),
      shopItemInfos: countList(bought, 'buyCount'),
      taskInfos: tasks.list(player, run),
      receivedChargeReward: taken,
    };
  }),
  [CmdCode.SevenHappyTakeChargeReward]: carnival.always((player, { refId }, run) => {
    const row = run.rows(sevenHappyRef).find((one) => chargeKey(one) === refId);
    if (!row || stateOf(player, run, row) !== 'ready') throw new Refusal('这份礼物现在不能领取');
    run.state.taken.push(refId);
    lit.tell(player);
    return { receivedChargeReward: run.state.taken, reward: grant(player, goodsOf(row.reward)) };
  }),
  [CmdCode.SevenHappyTakeTaskReward]: carnival.always((player, { taskRefId: id }, run) => {
    const reward = tasks.board(player, run).claim(player, id).map(itemVO);
    return { taskInfos: tasks.list(player, run).find(({ taskRefId }) => taskRefId === id), reward };
  }),
  [CmdCode.SevenHappyBuyShopItem]: carnival.play((player, { refId, count }, run) => {
    const { bought } = run.state;
    const goods = run
      .rows(sevenHappyShopRef)
      .filter(({ days, vipLevel }) => days <= dayIn(player, run) && player.record.vipLevel >= vipLevel)
      .map(({ refId: id, reward: item, realPrice: price, canPayCount: amount }) => ({ id, item, price, amount }));
    const reward = sell(goods)(player, bought, refId, count);
    return { shopItemInfos: { refId, buyCount: bought[refId] }, reward };
  }),
  [CmdCode.SevenHappyExchange]: carnival.always((player, { refId, count }, run) => {
    const { exchanged } = run.state;
    const goods = run
      .rows(sevenHappyExchangeRef)
      .map(({ refId: id, reward: item, needActive: price, exchangeCount: amount }) => ({ id, item, price, amount }));
    const reward = sell(goods)(player, exchanged, refId, count);
    return { exchangeInfos: { refId, exchangeCount: exchanged[refId] }, reward };
  }),
};

export function start(world: World): void {
  tasks.start(world);
  world.events.on('happened', (player, what, price) => {
    if (what !== 'charge') return;
    for (const run of carnival.runs(player)) {
      const days = dayIn(player, run);
      const accumulativeCharge = (run.state.paid[days] ?? 0) + price;
      run.state.paid[days] = accumulativeCharge;
      player.tell(CmdCode.SevenHappyChargeUpdateBc, { accumulativeChargeInfo: { days, accumulativeCharge } });
      lit.tell(player);
    }
  });
}
