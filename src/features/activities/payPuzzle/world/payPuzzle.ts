import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, type CmdPayPuzzleTabInfo, TaskState } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { grant, resolveGoods } from '#world/kit/goods';
import { payPuzzleTabRef, payPuzzleTaskRef } from '../tables';

interface Puzzle {
  /** Last day on which the player paid, and the total amount paid on that day, in yuan. */
  day: number;
  paid: number;
  /** Days on which the player paid at least `payAmount`, by tab. Each of these days completes the tab's next task. */
  readonly days: Record<number, number[]>;
  /** Ids of tasks whose reward was claimed, by tab. `big`: tabs whose reward for the whole picture was claimed. */
  readonly taken: Record<number, number[]>;
  readonly big: number[];
}

const puzzle = activity(CmdEnumActivityType.PayPuzzle, {
  state: (): Puzzle => ({ day: 0, paid: 0, days: {}, taken: {}, big: [] }),
});
type Run = RoundOf<typeof puzzle>;

const tasksOf = ({ rows }: Run, tab: number) => rows(payPuzzleTaskRef).filter((task) => task.tab === tab);
const doneIn = ({ state }: Run, tab: number): number => state.days[tab]?.length ?? 0;
const isComplete = (run: Run, tab: number): boolean => doneIn(run, tab) >= tasksOf(run, tab).length;

/** Progress of each tab: the completed tasks, and the task that today's payments can complete. */
function tabInfos(run: Run): MessageBody<CmdPayPuzzleTabInfo>[] {
  const { day, rows, state } = run;
  return rows(payPuzzleTabRef).map(({ payAmount, refId: tab }) => {
    const done = doneIn(run, tab);
    const isToday = state.days[tab]?.includes(day) ?? false;
    const tasks = tasksOf(run, tab).flatMap(({ refId: taskId }) => {
      if (taskId <= done) {
        const isTaken = state.taken[tab]?.includes(taskId);
        return { taskId, state: isTaken ? TaskState.Finished : TaskState.Achieved, progress: payAmount };
      }
      const isNext = taskId === done + 1 && !isToday;
      return isNext ? { taskId, state: TaskState.Accepted, progress: state.day === day ? state.paid : 0 } : [];
    });
    return { tab, tasks, isBigReward: state.big.includes(tab) };
  });
}

puzzle.hears('charge', (run, price) => {
  const { day, rows, state } = run;
  if (state.day !== day) Object.assign(state, { day, paid: 0 });
  state.paid += price;
  for (const { payAmount, refId: tab } of rows(payPuzzleTabRef)) {
    const days = (state.days[tab] ??= []);
    if (state.paid >= payAmount && !days.includes(day) && !isComplete(run, tab)) days.push(day);
  }
  run.player.tell(CmdCode.PayPuzzleTaskChangeBc, { info: { tabInfos: tabInfos(run) } });
});

puzzle.owes((run) =>
  run.rows(payPuzzleTabRef).flatMap(({ bigReward, refId: tab }) => {
    const { big, taken } = run.state;
    const left = tasksOf(run, tab).filter(({ refId }) => refId <= doneIn(run, tab) && !taken[tab]?.includes(refId));
    const isOwed = isComplete(run, tab) && !big.includes(tab);
    return [...left.map(({ reward }) => reward), ...(isOwed ? [bigReward] : [])].flatMap((text) => resolveGoods(text));
  }),
);

export const requestHandlers: Handlers = {
  [CmdCode.PayPuzzleInfo]: puzzle.always((_, __, run) => ({ info: { tabInfos: tabInfos(run) } })),
  [CmdCode.PayPuzzleTaskReward]: puzzle.always((player, { tab, taskRefId }, run) => {
    const taken = run.state.taken[tab] ?? [];
    const task = tasksOf(run, tab).find(({ refId }) => refId === taskRefId);
    if (!task || taskRefId > doneIn(run, tab) || taken.includes(taskRefId)) throw new Refusal('这份奖励现在不能领');
    run.state.taken[tab] = [...taken, taskRefId];
    const info = tabInfos(run).find((one) => one.tab === tab);
    return {
      tab,
      task: info?.tasks?.find(({ taskId }) => taskId === taskRefId),
      reward: grant(player, resolveGoods(task.reward)),
    };
  }),
  [CmdCode.PayPuzzleBigReward]: puzzle.always((player, { tab }, run) => {
    const row = run.rows(payPuzzleTabRef).find(({ refId }) => refId === tab);
    if (!row || !isComplete(run, tab) || run.state.big.includes(tab)) throw new Refusal('每一块都完成了才能领');
    run.state.big.push(tab);
    return { tab, isBigReward: true, reward: grant(player, resolveGoods(row.bigReward)) };
  }),
};
