import { accRechargeGiftRef, dailyRechargeGiftRef, signInRechargeCountRef } from '#features/rechargeActivity/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, type Run } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import { ofToday } from '../kit/today';
import type { Player } from '../Player';
import type { World } from '../world';

interface Charged {
  /** Of the day, or of the whole activity. */
  count: number;
  day: number;
  readonly rewardIds: number[];
}
interface SignedIn {
  days: number;
  /** The last one on which she charged. */
  last: number;
  readonly taken: number[];
}

const charged = (): Charged => ({ count: 0, day: 0, rewardIds: [] });
const daily = activity(CmdEnumActivityType.DailyRecharge, charged);
const total = activity(CmdEnumActivityType.AccRecharge, charged);
const signIn = activity(CmdEnumActivityType.SignInRecharge, (): SignedIn => ({ days: 0, last: 0, taken: [] }));

function runToday({ world }: Player, run: Run<Charged>): Run<Charged> {
  ofToday(run.state, world, charged());
  return run;
}

/** Whoever missed a day begins again with the first one. */
function daysInARow(player: Player, { state }: Run<SignedIn>): number {
  return player.world.clock.dayOf() - state.last > 1 ? 0 : state.days;
}

const infoOf = ({ activityId, state: { count, rewardIds } }: Run<Charged>) => ({ activityId, count, rewardIds });
const signInInfo = (player: Player, run: Run<SignedIn>) => ({
  activityId: run.activityId,
  info: { continuityDays: daysInARow(player, run), rewardedCountIds: run.state.taken },
});

interface Goal {
  readonly refId: number;
  readonly target: number;
  readonly reward: string;
}

/** Each goal pays once. */
function claim(player: Player, goals: readonly Goal[], id: number, now: number, taken: number[]) {
  const goal = goals.find(({ refId }) => refId === id);
  if (!goal || now < goal.target || taken.includes(id)) throw new Refusal('现在还不能领取');
  taken.push(id);
  return grant(player, goodsOf(goal.reward));
}

export const handlers: Handlers = {
  [CmdCode.DailyRechargeInfo]: daily.always((player, _, run) => ({ rechargeInfo: infoOf(runToday(player, run)) })),
  [CmdCode.DailyRechargeReward]: daily.play((player, { refId }, run) => {
    const { count, rewardIds } = runToday(player, run).state;
    return { reward: claim(player, run.rows(dailyRechargeGiftRef), refId, count, rewardIds) };
  }),
  [CmdCode.AccRechargeInfo]: total.always((_, __, run) => ({ rechargeInfo: infoOf(run) })),
  [CmdCode.AccRechargeReward]: total.play((player, { refId }, { state, rows }) => ({
    reward: claim(player, rows(accRechargeGiftRef), refId, state.count, state.rewardIds),
  })),
  [CmdCode.SignInRechargeInfo]: signIn.always((player, _, run) => signInInfo(player, run)),
  [CmdCode.SignInCountReward]: signIn.play((player, { refId }, run) => {
    const goals = run.rows(signInRechargeCountRef).map((row) => ({ ...row, target: row.days }));
    const reward = claim(player, goals, refId, daysInARow(player, run), run.state.taken);
    return { ...signInInfo(player, run), reward };
  }),
};

/** One payment moves all that run. */
function count(player: Player, price: number): void {
  const today = player.world.clock.dayOf();
  const days = daily.runs(player).map((run) => runToday(player, run));
  const totals = total.runs(player);
  for (const { state } of [...days, ...totals]) state.count += price;
  if (days.length > 0) player.tell(CmdCode.DailyRechargeBc, { rechargeInfos: days.map(infoOf) });
  if (totals.length > 0) player.tell(CmdCode.AccRechargeBc, { rechargeInfos: totals.map(infoOf) });
  for (const run of signIn.runs(player)) {
    if (run.state.last === today) continue;
    Object.assign(run.state, { days: daysInARow(player, run) + 1, last: today });
    player.tell(CmdCode.SignInRechargeBc, signInInfo(player, run));
  }
}

export function start(world: World): void {
  world.events.on('happened', (player, what, price) => {
    if (what === 'charge') count(player, price);
  });
}
