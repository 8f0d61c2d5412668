import {
  FREE_FOR_ALL,
  FundRowState,
  isFinished,
  offeredOf,
  openingOf,
  PAID_WITH_THINGS,
  rowState,
} from '#features/growFund/GrowFundRules';
import { growFundTaskRef, growFundTypeRef } from '#features/growFund/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, type Run } from '../kit/activity/activity';
import { DIAMONDS, type Goods, goodsOf, grant, joined, take } from '../kit/goods';
import { productOf } from '../kit/products';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';
import type { World } from '../world';

interface State {
  buy: boolean;
  readonly receivedId: number[];
  readonly freeReceivedId: number[];
  /** Her level, as she was told of it last. */
  progress: number;
}
type Page = Run<State>;

const { ready, paidLeft } = FundRowState;

const funds = activity(CmdEnumActivityType.GrowFundActivity, {
  state: ({ record }): State => ({
    buy: false,
    receivedId: [],
    freeReceivedId: [],
    progress: record.level,
  }),
});

const rowOf = (page: Page) => page.rows(growFundTypeRef)[0]!;

/** Of all kinds of progress, only levels are counted yet. */
function infoOf(player: Player, page: Page) {
  const { activityId, state } = page;
  state.progress = player.record.level;
  return { activityId, type: rowOf(page).type, ...state };
}

function offered(player: Player): Page[] {
  const pages = funds.runs(player).filter((page) => openingOf(rowOf(page)).target <= player.record.level);
  pages.sort((a, b) => rowOf(a).page - rowOf(b).page);
  return offeredOf(pages, (page) => isFinished(page.state, page.rows(growFundTaskRef)));
}

/** The page that she could buy now. */
const forSale = (player: Player, refId: number): Page | undefined =>
  offered(player).find((page) => {
    const row = rowOf(page);
    return row.refId === refId && !page.state.buy && player.record.vipLevel >= row.needVipLevel;
  });

/** What one step of an offered page brings now, and marks it as taken; nothing when there is nothing to take. */
function claim(player: Player, page: Page, refId: number): Goods[] | null {
  const { state } = page;
  const step = page.rows(growFundTaskRef).find((one) => one.refId === refId);
  const fund = { ...state, progress: player.record.level };
  const { rewardType } = rowOf(page);
  const isOffered = offered(player).some(({ activityId }) => activityId === page.activityId);
  if (!isOffered || !step || ![ready, paidLeft].includes(rowState(fund, step, rewardType))) return null;
  const isFree = rewardType === FREE_FOR_ALL && !state.freeReceivedId.includes(refId);
  state.freeReceivedId.push(refId);
  if (state.buy) state.receivedId.push(refId);
  return [...goodsOf(isFree ? step.freeReward : ''), ...goodsOf(state.buy ? step.reward : '')];
}

export const handlers: Handlers = {
  [CmdCode.DynamicGrowFundInfo]: funds.always((player, _, page) => ({ info: infoOf(player, page), open: true })),
  [CmdCode.DynamicGrowFundBuy]: funds.play((player, { refId }) => {
    const page = forSale(player, refId);
    if (!page || rowOf(page).priceType !== PAID_WITH_THINGS) throw new Refusal('这份基金现在不能买');
    take(player, goodsOf(rowOf(page).price));
    page.state.buy = true;
    return { info: infoOf(player, page) };
  }),
  [CmdCode.DynamicGrowFundReward]: funds.play((player, { refId }, page) => {
    const goods = claim(player, page, refId);
    if (!goods) throw new Refusal('现在还不能领取');
    return { refId, free: !page.state.buy, reward: grant(player, goods) };
  }),
  [CmdCode.DynamicGrowFundOnceReward]: funds.play((player, _, page) => {
    const goods = page.rows(growFundTaskRef).flatMap(({ refId }) => claim(player, page, refId) ?? []);
    const { receivedId, freeReceivedId } = page.state;
    return { receivedId, freeReceivedId, reward: grant(player, joined(goods)) };
  }),
};

/** What was paid for a page that is hers already comes as diamonds. */
function handOver(player: Player, refId: number, productId: number): void {
  const page = funds.runs(player).find((one) => rowOf(one).refId === refId);
  if (page && !page.state.buy) {
    page.state.buy = true;
    player.tell(CmdCode.DynamicGrowFundBuyBc, { info: infoOf(player, page), reward: [] });
  } else grant(player, [{ id: DIAMONDS, count: productOf(productId)!.payConfig.price * 10 }]);
}

export function start(world: World): void {
  sells(CmdPayType.DynamicGrowFund, {
    check: (player, { param, productId }) => {
      const page = forSale(player, Number(param));
      return page !== undefined && rowOf(page).productId === productId;
    },
    deliver: (player, { param, productId }) => handOver(player, Number(param), productId),
  });
  world.events.on('rose', (player) => {
    const grown = funds.runs(player).filter(({ state }) => state.progress !== player.record.level);
    if (grown.length > 0)
      player.tell(CmdCode.DynamicGrowFundProgressUpdateBc, { infos: grown.map((page) => infoOf(player, page)) });
  });
}
