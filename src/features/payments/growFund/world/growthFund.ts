import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { packs, type SoldPack } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { type Goods, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { priceInDiamonds } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import {
  FUND_PAID_WITH_ITEMS,
  FUND_WITH_FREE_REWARDS,
  FundRowState,
  fundRowState,
  isFundPageFinished,
  parseOpenCondition,
  unlockedFundPages,
} from '../GrowFundRules';
import { growFundTaskRef, growFundTypeRef } from '../tables';

const { ready, paidLeft } = FundRowState;
const { GrowFundActivity } = CmdEnumActivityType;

const funds = activity(GrowFundActivity, {
  /**
   * Sells the fund page. The purchase itself grants nothing (`reward` is empty): players claim the rewards when they
   * reach the goals.
   */
  page: packs({
    rows: (rows) =>
      rows(growFundTypeRef).map((row) => ({
        ...row,
        most: 1,
        reward: '',
        price: row.priceType === FUND_PAID_WITH_ITEMS ? row.price : '',
      })),
    isOpen: ({ needVipLevel }, { round }) => round.player.record.vipLevel >= needVipLevel && isOffered(round),
    payType: CmdPayType.DynamicGrowFund,
    tell: handOver,
  }),
  steps: ({ record }): Steps => ({ receivedId: [], freeReceivedId: [], progress: record.level }),
});

interface Steps {
  readonly receivedId: number[];
  readonly freeReceivedId: number[];
  /** Player level that was last sent to the client. */
  progress: number;
}
type Page = RoundOf<typeof funds>;

const rowOf = ({ page }: Page) => page.rows[0]!;

/** The progress is always the player's level: the goals of other fund types aren't counted yet. */
const fundOf = (own: Page) => ({
  ...own.steps,
  buy: own.page.countOf(rowOf(own).refId) > 0,
  progress: own.player.record.level,
});

/** Creates a fund page's data for the client. Saves the sent player level, so that only changes are sent later. */
function infoOf(own: Page) {
  own.steps.progress = own.player.record.level;
  return { activityId: own.activityId, type: rowOf(own).type, ...fundOf(own) };
}

/**
 * Whether a fund page is unlocked: the player has the required level, and has claimed all rewards of the previous
 * pages.
 */
function isOffered({ activityId, player }: Round): boolean {
  const pages = funds.runs(player).filter((own) => parseOpenCondition(rowOf(own)).target <= player.record.level);
  pages.sort((a, b) => rowOf(a).page - rowOf(b).page);
  const offered = unlockedFundPages(pages, (own) => isFundPageFinished(fundOf(own), own.rows(growFundTaskRef)));
  return offered.some((own) => own.activityId === activityId);
}

/**
 * Marks the rewards of a goal as claimed and returns them; the caller must grant them. Returns null if there is nothing
 * to claim.
 */
function claim(own: Page, refId: number, isOpen = isOffered(own)): Goods[] | null {
  const { rows, steps } = own;
  const step = rows(growFundTaskRef).find((one) => one.refId === refId);
  const fund = fundOf(own);
  const { rewardType } = rowOf(own);
  if (!isOpen || !step || ![ready, paidLeft].includes(fundRowState(fund, step, rewardType))) return null;
  const isFree = rewardType === FUND_WITH_FREE_REWARDS && !steps.freeReceivedId.includes(refId);
  steps.freeReceivedId.push(refId);
  if (fund.buy) steps.receivedId.push(refId);
  return [...resolveGoods(isFree ? step.freeReward : ''), ...resolveGoods(fund.buy ? step.reward : '')];
}

const claimAll = (own: Page, isOpen?: boolean): Goods[] =>
  own.rows(growFundTaskRef).flatMap(({ refId }) => claim(own, refId, isOpen) ?? []);

// When the activity closes, players who have bought the fund are mailed the unclaimed rewards of the goals that they
// have reached.
funds.owes((own) => (fundOf(own).buy ? claimAll(own, true) : []));

export const requestHandlers: Handlers = {
  [CmdCode.DynamicGrowFundInfo]: funds.always((_, __, own) => ({ info: infoOf(own), open: true })),
  [CmdCode.DynamicGrowFundBuy]: funds.play((_, { refId }, own) => {
    own.page.buy(refId);
    return { info: infoOf(own) };
  }),
  [CmdCode.DynamicGrowFundReward]: funds.play((player, { refId }, own) => {
    const goods = claim(own, refId);
    if (!goods) throw new Refusal('现在还不能领取');
    return { refId, free: !fundOf(own).buy, reward: grant(player, goods) };
  }),
  [CmdCode.DynamicGrowFundOnceReward]: funds.play((player, _, own) => {
    const goods = claimAll(own);
    const { receivedId, freeReceivedId } = own.steps;
    return { receivedId, freeReceivedId, reward: grant(player, mergeGoods(goods)) };
  }),
};

/**
 * Called when a player has paid for a fund page. Notifies the client. If the page was already bought or the activity
 * has closed, refunds the price in diamonds instead.
 */
function handOver(player: Player, { activityId, productId, count, reward }: SoldPack): void {
  const own = funds.run(player, activityId);
  if (own && count === 1) player.tell(CmdCode.DynamicGrowFundBuyBc, { info: infoOf(own), reward });
  else grant(player, priceInDiamonds(productId));
}

export function start(world: World): void {
  world.events.on('rose', (player) => {
    const grown = funds.runs(player).filter(({ steps }) => steps.progress !== player.record.level);
    if (grown.length > 0) player.tell(CmdCode.DynamicGrowFundProgressUpdateBc, { infos: grown.map(infoOf) });
  });
}
