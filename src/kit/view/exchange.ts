import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { ExchangeRowUI } from '#ui/frame/exchangeRow';
import type { ItemBox } from '../item/ItemBox';
import { askBuyCount } from './ask';
import { submit } from './tap';

/** Offer to exchange tokens of an activity for goods. */
export interface ExchangeOffer {
  readonly goods: ItemVO;
  /** Price of one exchange. The player pays all of these items. */
  readonly cost: readonly ItemVO[];
  /** Number of tokens that the player owns, if the tokens aren't items in the bag. */
  readonly budget?: number;
  /** Number of exchanges that the player can still make. */
  readonly left: number;
  /** Maximum number of exchanges, if the row should show it beside `left`. */
  readonly most?: number;
  /** Label before the number of exchanges left, such as "每日限购:", if the activity has several kinds of limits. */
  readonly limit?: string;
  /** Whether to show a badge while the player can afford the goods. */
  readonly calls?: boolean;
  /** Whether to ask for the amount even if only one exchange is left. */
  readonly asksForLast?: boolean;
  /** Whether each tap makes a single exchange, without asking for the amount. */
  readonly isSingle?: boolean;
  exchange(count: number): Promise<unknown>;
}

/** Fills a list row that offers goods in exchange for tokens, and binds the row's button. */
export function showExchange(row: ExchangeRowUI, exchange: ExchangeOffer): void {
  const { item, lbName, lbLeft, listCost, btnExchange, imgSoldOut } = row;
  const { goods, cost, budget, left, most, limit = `${Language.p868}:`, calls = false } = exchange;
  const isAffordable = budget === undefined ? ItemUtils.isCostEnough(cost) : priceOf(cost) <= budget;
  item.setData(goods);
  lbName.text = goods.itemName;
  lbName.color = goods.orderColor;
  lbLeft.text = `${limit}${Math.max(0, left)}${most === undefined ? '' : `/${most}`}`;
  listCost.renderHandler = (box: ItemBox): void => {
    if (budget === undefined) return;
    box.setLabNum(`${MathUtil.brief(budget)}/${MathUtil.brief(priceOf(cost))}`);
    box.setLabNumColor(isAffordable);
  };
  listCost.array = cost;
  btnExchange.visible = left > 0;
  btnExchange.gray = !isAffordable;
  imgSoldOut.visible = left <= 0;
  RPMgr.setIcon(calls && left > 0 && isAffordable, btnExchange);
  btnExchange.clickHandler = () => void runExchange(row, exchange);
}

const priceOf = ([price]: readonly ItemVO[]): number => price?.count ?? 0;

async function runExchange({ btnExchange }: ExchangeRowUI, exchange: ExchangeOffer): Promise<void> {
  const { budget, cost } = exchange;
  const canPay = (count: number): boolean => {
    if (budget === undefined) return ItemUtils.checkAndShowConsumeEnough(cost, count, 1, { target: btnExchange });
    if (priceOf(cost) * count > budget) gameHooks.showTips(Language.y187);
    return priceOf(cost) * count <= budget;
  };
  if (!canPay(1)) return;
  const count = await howMany(exchange);
  // Check again: tokens may have been spent while the dialog was open.
  if (count > 0 && canPay(count)) await submit(btnExchange, () => exchange.exchange(count));
}

function howMany({ goods, cost, budget, left, asksForLast = false, isSingle = false }: ExchangeOffer): Promise<number> {
  if (isSingle || (left === 1 && !asksForLast)) return Promise.resolve(1);
  const affordable = cost.map((item) => Math.floor((budget ?? item.getBagCount()) / item.count));
  const [price] = cost;
  return askBuyCount({
    goods,
    ...(budget !== undefined && { budget }),
    ...(price && cost.length === 1 ? { price } : { fixed: Math.min(...affordable) }),
    max: left,
    maxLabel: Language.p868,
    tip: Language.p345,
  });
}
