import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType, CmdTaskType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { goals, paidVipExp } from '#world/kit/activity/goals';
import { dailyTask, tasks } from '#world/kit/activity/tasks';
import { constantText } from '#world/kit/constants';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { loginGiftState } from '../FestivalRules';
import * as tables from '../tables';

interface Visits {
  info: { readonly days: number; readonly takeReward: boolean }[];
  /** Festival pages that the player has opened (`FestivalPage`). Unopened pages show a badge. */
  readonly seen: number[];
}

const PAGES = 4;

const festival = activity(
  CmdEnumActivityType.DoubleSeventhFestival,
  {
    visits: (): Visits => ({ info: [], seen: [] }),
    /** Second login gift for each day, for players who have bought the gift list. */
    plan: goals({
      rows: (rows) => rows(tables.DoubleSeventhFestivalInvestmentRef).map((row) => ({ ...row, goal: row.refId })),
      now: ({ counts, round: { day } }) => (Object.keys(counts).length > 0 ? day : 0),
    }),
    charge: goals({
      rows: (rows) => rows(tables.DoubleSeventhFestivalChargeRef).map((row) => ({ ...row, goal: row.vipExp })),
      counts: paidVipExp,
      tell: ({ round: { activityId, player }, count: cumulativeVipExp }) =>
        player.tell(CmdCode.DoubleSeventhFestivalChargeUpdateBc, { activityId, cumulativeVipExp }),
    }),
    /** Rewards of the bridge, a progress bar that claimed tasks fill. */
    bridge: goals({
      rows: (rows) => rows(tables.DoubleSeventhFestivalProgressRef).map((row) => ({ ...row, goal: row.progress })),
    }),
    wishes: tasks({
      rows: (rows) => rows(tables.DoubleSeventhFestivalTaskRef).map(dailyTask),
      tell: (round, task) =>
        round.player.tell(CmdCode.DoubleSeventhFestivalTaskUpdateBc, {
          activityId: round.activityId,
          task,
          progress: festival.whole(round).bridge.count,
        }),
    }),
  },
  {
    badge: CmdRedPointType.DyDoubleSeventhFestival,
    lights: ({ bridge, charge, plan, rows, visits, wishes }) => ({
      login: unclaimedGifts(rows, visits).length > 0,
      investment: plan.calls(),
      charge: charge.calls(),
      task: wishes.calls() || bridge.calls(),
    }),
  },
);

/** Login gifts that the player can claim. The festival lasts longer than there are gifts. */
const unclaimedGifts = (rows: RowReader, { info }: Visits) =>
  rows(tables.DoubleSeventhFestivalLoginRef).filter(({ refId }) =>
    info.some(({ days, takeReward }) => days === refId && !takeReward),
  );

export const requestHandlers: Handlers = {
  [CmdCode.DoubleSeventhFestivalInfo]: festival.always(
    (_, __, { activityId, bridge, charge, plan, visits, wishes }) => ({
      activityId,
      buyInvestment: plan.count > 0,
      investmentReward: plan.taken,
      cumulativeVipExp: charge.count,
      cumulativeChargeReward: charge.taken,
      progress: bridge.count,
      progressReward: bridge.taken,
      task: wishes.list(),
      info: visits.info,
      firstRedPoint: visits.seen.map((index) => ({ index, value: 1 })),
    }),
  ),
  [CmdCode.DoubleSeventhFestivalLoginReward]: festival.always((player, { lost, refId }, { day, rows, visits }) => {
    const gift = rows(tables.DoubleSeventhFestivalLoginRef).find((row) => row.refId === refId);
    if (!gift || loginGiftState(refId, day, visits.info) !== (lost ? 'missed' : 'ready'))
      throw new Refusal('这一天的礼物现在不能领');
    if (lost) deduct(player, resolveGoods(constantText('DoubleSeventhFestivalLoginRewardCost')));
    const info = { days: refId, takeReward: true };
    visits.info = [...visits.info.filter(({ days }) => days !== refId), info];
    return { info, reward: grant(player, resolveGoods(gift.reward)) };
  }),
  [CmdCode.DoubleSeventhFestivalInvestmentReward]: festival.always((_, { refId }, { plan }) => ({
    refId,
    reward: plan.claim(refId),
  })),
  [CmdCode.DoubleSeventhFestivalChargeReward]: festival.always((_, { refId }, { charge }) => ({
    refId,
    reward: charge.claim(refId),
  })),
  [CmdCode.DoubleSeventhFestivalTaskReward]: festival.always((_, { refId }, { bridge, rows, wishes }) => {
    const reward = wishes.claim(refId);
    bridge.add(rows(tables.DoubleSeventhFestivalTaskRef).find((row) => row.refId === refId)!.progress);
    return { reward, task: wishes.infoOf(refId), progress: bridge.count };
  }),
  [CmdCode.DoubleSeventhFestivalProgressReward]: festival.always((_, { refId }, { bridge }) => ({
    refId,
    reward: bridge.claim(refId),
  })),
  [CmdCode.DoubleSeventhFestivalRedPointUpdate]: festival.always((_, { index }, { visits: { seen } }) => {
    if (index >= 1 && index <= PAGES && !seen.includes(index)) seen.push(index);
    return {};
  }),
};

/** Mails unclaimed login gifts and progress rewards when the festival ends. Finished tasks count as claimed. */
festival.owes(({ bridge, rows, visits, wishes }) => {
  const done = wishes.ready(CmdTaskType.dailyType);
  const longer = rows(tables.DoubleSeventhFestivalTaskRef)
    .filter(({ refId }) => done.includes(refId))
    .reduce((sum, { progress }) => sum + progress, 0);
  return [...unclaimedGifts(rows, visits).flatMap(({ reward }) => resolveGoods(reward)), ...bridge.owedFor(longer)];
});

/** Records today's login, which unlocks the login gift of this day. */
function recordLogin(player: Player): void {
  for (const { day, isOngoing, visits } of festival.runs(player)) {
    if (isOngoing && !visits.info.some(({ days }) => days === day)) visits.info.push({ days: day, takeReward: false });
  }
}

export function start(world: World): void {
  const ongoing = (player: Player) => festival.runs(player).find(({ isOngoing }) => isOngoing);
  registerSeller(CmdPayType.DoubleSeventhFestivalType, {
    find: () => festival.season(() => true),
    check: (player, { productId }) => {
      const run = ongoing(player);
      return run?.plan.count === 0 && Number(run.file.info.extend) === productId;
    },
    deliver(player) {
      const run = ongoing(player);
      if (run?.plan.count === 0) {
        run.plan.add(1);
        player.tell(CmdCode.DoubleSeventhFestivalBuyBc, { activityId: run.activityId });
        festival.badge?.tell(player);
        return;
      }
      // Grant all gifts of the list at once: the festival is over, or the player has paid for the list twice.
      const rows = festival.season(() => true, player)!;
      grant(
        player,
        rows(tables.DoubleSeventhFestivalInvestmentRef).flatMap(({ reward }) => resolveGoods(reward)),
      );
    },
  });
  world.events.on('entered', recordLogin);
  world.clock.each('day', () => {
    for (const player of world.online()) {
      recordLogin(player);
      festival.badge?.tell(player);
    }
  });
}
