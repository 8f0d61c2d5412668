import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { ExchangeRowUI } from '#ui/frame/exchangeRow';
import type { ItemBox } from '../item/ItemBox';
import { askCount } from './ask';
import { submit } from './tap';

/** Goods that an activity gives for its tokens. */
export interface Exchange {
  readonly goods: ItemVO;
  /** Of one: all of it has to be paid. */
  readonly cost: readonly ItemVO[];
  /** To be paid from this, not from what the player owns. */
  readonly budget?: number;
  /** How often it is still given. */
  readonly left: number;
  /** And how often it was at first, where that is told. */
  readonly most?: number;
  /** What the limit is called, where it is one of several kinds: "每日限购:". */
  readonly limit?: string;
  /** Lights a badge while she can pay. */
  readonly calls?: boolean;
  /** Asks how many even when only one is left. */
  readonly asksForLast?: boolean;
  /** A tap gives one, whatever is left. */
  readonly isSingle?: boolean;
  exchange(count: number): Promise<unknown>;
}

/** Fills an `exchangeRow`. Its button asks how many, up to what is left and can be paid. */
export function showExchange(row: ExchangeRowUI, exchange: Exchange): void {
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
  btnExchange.clickHandler = () => void give(row, exchange);
}

const priceOf = ([price]: readonly ItemVO[]): number => price?.count ?? 0;

async function give({ btnExchange }: ExchangeRowUI, exchange: Exchange): Promise<void> {
  const { budget, cost } = exchange;
  const canPay = (count: number): boolean => {
    if (budget === undefined) return ItemUtils.checkAndShowConsumeEnough(cost, count, 1, { target: btnExchange });
    if (priceOf(cost) * count > budget) gameHooks.showTips(Language.y187);
    return priceOf(cost) * count <= budget;
  };
  if (!canPay(1)) return;
  const count = await howMany(exchange);
  // Meanwhile some of it may have been spent elsewhere.
  if (count > 0 && canPay(count)) await submit(btnExchange, () => exchange.exchange(count));
}

function howMany({ goods, cost, budget, left, asksForLast = false, isSingle = false }: Exchange): Promise<number> {
  if (isSingle || (left === 1 && !asksForLast)) return Promise.resolve(1);
  const affordable = cost.map((item) => Math.floor((budget ?? item.getBagCount()) / item.count));
  const [price] = cost;
  return askCount({
    goods,
    ...(budget !== undefined && { budget }),
    ...(price && cost.length === 1 ? { price } : { fixed: Math.min(...affordable) }),
    max: left,
    maxLabel: Language.p868,
    tip: Language.p345,
  });
}
