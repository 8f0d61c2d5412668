import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from '#features/sevenDayGoals/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, dayIn } from '../kit/activities';
import { countList } from '../kit/counts';
import { DayTasks } from '../kit/dayTasks';
import { goodsOf, grant, itemVO, owned } from '../kit/goods';
import { badge } from '../kit/redPoints';
import { sell } from '../kit/sell';
import { noProgress, type Progress } from '../kit/tasks';
import type { World } from '../world';

interface Goals extends Progress {
  /** How often she bought each pack. */
  readonly bought: Record<number, number>;
  /** The rewards of her points. */
  readonly taken: number[];
  ignoreTips: boolean;
}

const goals = activity(
  CmdEnumActivityType.SevenDayActivity,
  (): Goals => ({ ...noProgress(), bought: {}, taken: [], ignoreTips: false }),
);

const tasks = new DayTasks(
  goals.runs,
  ({ rows }) => rows(sevenDayGoalTaskRef),
  (player, moved) => {
    player.tell(CmdCode.SevenDayActivityTaskBc, { tasks: moved });
    lit.tell(player);
  },
);
const lit = badge(CmdRedPointType.SevenDayActivityRed, tasks.isReady);

export const handlers: Handlers = {
  [CmdCode.SevenDayActivityInfo]: goals.always((player, _, run) => ({
    purchasedGift: countList(run.state.bought, 'buyCount'),
    ignoreTips: run.state.ignoreTips,
    tasks: tasks.list(player, run),
    activeReward: run.state.taken,
  })),
  [CmdCode.SevenDayActivityTaskReward]: goals.always((player, { refId }, run) => {
    const board = tasks.board(player, run);
    const reward = board.claim(player, refId).map(itemVO);
    return { task: tasks.list(player, run).find(({ taskRefId }) => taskRefId === refId), reward };
  }),
  [CmdCode.SevenDayActivityPurchaseGift]: goals.play((player, { refId }, run) => {
    const packs = run.rows(sevenDayGoalShopRef).filter(({ days }) => days <= dayIn(player, run));
    const buy = sell(
      packs.map(({ sevenDayGoalShopRefId: id, reward: item, realPrice: price, canPayCount: amount }) => ({
        ...{ id, item, price, amount },
      })),
    );
    const reward = buy(player, run.state.bought, refId);
    return { purchasedGift: countList(run.state.bought, 'buyCount'), reward };
  }),
  [CmdCode.SevenDayActivityActiveReward]: goals.always((player, { refId }, { state, rows }) => {
    const row = rows(sevenDayActiveRewardRef).find((one) => one.refId === refId);
    const isReached = !!row && goodsOf(row.needActive).every(({ id, count }) => owned(player, id) >= count);
    if (!isReached || state.taken.includes(refId)) throw new Refusal('这份奖励现在不能领');
    state.taken.push(refId);
    return { activeReward: state.taken, reward: grant(player, goodsOf(row.reward)) };
  }),
  [CmdCode.SevenDayActivityVipTips]: goals.always((_, { ignoreTips }, { state }) => {
    state.ignoreTips = ignoreTips;
    return { ignoreTips };
  }),
};

export const start = (world: World): void => tasks.start(world);
