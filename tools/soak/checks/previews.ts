import { ItemUtils } from '#data/item/ItemUtils';
import { mergeGoods } from '#data/item/rewardText';
import type { Node } from '#engine/Node';
import { syncServerTime } from '#framework/time/syncServerTime';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CountBox } from '#kit/item/CountBox';
import { CmdCode } from '#protocol/codes';
import { SECOND } from '#world/Clock';
import { compareFormulas } from '../compareFormulas';
import { pass } from '../page';
import { type Deal, recordDeals } from '../recordDeals';
import { amountsOf, isShown, readAmounts, type ShownAmount, visibleNodes } from '../shownAmounts';
import { compareGrowth, readGrowth } from '../shownGrowth';
import { wander } from '../wander';

/** Requests whose views don't show the price, but another number, next to the items that the server takes. */
const IGNORED_COSTS: readonly CmdCode[] = [
  // Views in which the player chooses among owned items: they show how many the player has.
  CmdCode.ItemUse,
  CmdCode.ItemSplit,
  CmdCode.SuitLevelUp,
  CmdCode.FarmPlantTree,
  CmdCode.BuildingFlowerSend,
  CmdCode.TalentOnceTraining,
  CmdCode.LimitRankActivityUse,
  CmdCode.GuildFeastDonate,
];

/** Requests whose views don't show the reward, but another number, next to the items that the server gives. */
const IGNORED_REWARDS: readonly CmdCode[] = [
  // Buttons that claim all rewards, including those further down in the list.
  CmdCode.TaskOnceReward,
  CmdCode.DynamicEasyPassTakeLevelReward,
  // Lotteries: the views show possible prizes, or those of the last draw.
  CmdCode.WishTree,
  CmdCode.ClothesShowLottery,
  CmdCode.DynamicTreasure,
  CmdCode.CyclicityActivitySummon,
  CmdCode.PetActivityTakeReward,
  // Partners that the player already has are replaced by tokens with the same picture.
  CmdCode.DynamicFirstChargeReward,
  // The daily pay is written as text. The items beside it are the rewards for the next promotion.
  CmdCode.IdentityDailyReward,
  // Projects listed together: the row shows the rewards of the other project, the player also gets those of the own one.
  CmdCode.InvestmentListingTogether,
  // Automatic investment lists what it has earned so far.
  CmdCode.InvestmentQuickStart,
  // The map shows only the price of a step, not what the player finds in a box after it.
  CmdCode.MainForward,
  // Answers to events: the dialog only shows their prices.
  CmdCode.BuildingRandomEventComplete,
];

/** Requests whose views announce the gain of one level, but which can raise several levels at once. */
const IGNORED_GROWTH: readonly CmdCode[] = [CmdCode.SuitLevelUp];

/** Requests that the server refuses although the view offers them. */
const IGNORED_REFUSALS: readonly CmdCode[] = [
  // The suit show tells only after a tap that there is no income or no suit yet.
  CmdCode.ClothingSuitShowGainReward,
  CmdCode.ClothingSuitShowOneKeyPutOn,
];

/**
 * View in which the server refuses to open boxes: players who start on a high level have finished the recruiting tasks
 * of their first week, but still see the boxes.
 */
const FINISHED_TASKS = 'TalentRecruitTaskView';

/** Time in milliseconds within which the server answers, and lists fill their cells. */
const RESPONSE_TIME = SECOND;

/** Time in milliseconds within which a message from the server arrives, such as about a payment. */
const DELIVERY_TIME = 200;

/** Time in milliseconds within which the client reloads the data of a new day. */
const RELOAD_TIME = 20 * SECOND;

/** Number of taps between two comparisons of the formulas. */
const TAPS_PER_COMPARISON = 10;

/**
 * Plays with random taps, and compares what a view shows before a tap (prices, rewards, values after an upgrade) with
 * what the server then does.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const faults = new Set<string>();
  let deals: Deal[] | undefined;
  let taps = 0;
  let wrongValues: string[] = [];
  await wander(seed, async (finger, player) => {
    deals ??= recordDeals(player);
    // `wander` sometimes skips time. The client would notice it only at the next hour, and then reloads much data.
    if (Math.abs(TimerUtils.serverTime - player.world.clock.now()) > SECOND) {
      void syncServerTime();
      await pass(RELOAD_TIME);
    }
    await pass(DELIVERY_TIME);
    const target = finger.choose();
    const view = topView();
    if (!target || !view) return;
    const amounts = readAmounts(view, target.node);
    const growth = readGrowth(view);
    const factor = chosenCount(view);
    deals.length = 0;
    finger.tap(target);
    await pass(RESPONSE_TIME);
    for (const deal of deals) {
      // Refusals after taps on grey buttons explain what is missing.
      if (deal.refusal && target.node.gray) continue;
      if (deal.refusal && deal.code === CmdCode.TaskActiveReward && target.name.startsWith(FINISHED_TASKS)) continue;
      for (const fault of compareDeal(deal, amounts, factor)) faults.add(`${target.name}: ${fault}`);
    }
    if (!view.destroyed && deals.some(({ code, spent }) => spent.length > 0 && !IGNORED_GROWTH.includes(code))) {
      for (const fault of compareGrowth(growth, readGrowth(view))) faults.add(`${target.name}: ${fault}`);
    }
    // A wrong value would be reported after each tap, so stop at the first one.
    if (++taps % TAPS_PER_COMPARISON === 0 && wrongValues.length === 0) {
      wrongValues = compareFormulas(player).map((fault) => `${fault} after ${target.name}`);
    }
  });
  return [...faults, ...wrongValues];
}

const topView = (): Node | undefined => ViewMgr.it.getMediator(ViewMgr.it.getNameList().split(',').at(-1)!)?.view;

/** Number that the player has chosen in a dialog that asks how many to buy or use. */
const chosenCount = (view: Node): number =>
  (visibleNodes(view).find((node) => node instanceof CountBox) as CountBox | undefined)?.count ?? 1;

function compareDeal(
  { code, spent, gained, refusal }: Deal,
  amounts: readonly ShownAmount[],
  factor: number,
): string[] {
  if (refusal) return IGNORED_REFUSALS.includes(code) ? [] : [`${CmdCode[code]} was refused: ${refusal}`];
  const compare = (verb: string, goods: Deal['spent']): string[] =>
    mergeGoods(goods).flatMap(({ id, count }) => {
      const shown = amountsOf(id, amounts);
      if (count === 0 || shown.length === 0 || isShown(count, shown, factor)) return [];
      return `showed ${shown.map(({ value }) => value)} ${ItemUtils.getItemName(id)}, but ${CmdCode[code]} ${verb} ${count}`;
    });
  return [
    ...(IGNORED_COSTS.includes(code) ? [] : compare('took', spent)),
    ...(IGNORED_REWARDS.includes(code) ? [] : compare('gave', gained)),
  ];
}
