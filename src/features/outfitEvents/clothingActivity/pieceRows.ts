import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Goods, PurchaseHandlers } from '#features/activities/activity/goodsRows';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { confirmCost } from '#kit/view/ask';
import type { Pack } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import type { OutfitEventUI } from '#ui/frame/outfitEvent';
import { type OutfitOffer, suitPiecesOf } from './exchangeCounter';
import type { OutfitPieceRow } from './view/item/OutfitPiece';

/** Creates a list row for each piece of an outfit, with its price and a button to get it. */
export const pieceRows = (goods: readonly Goods[], { buy, count }: PurchaseHandlers): OutfitPieceRow[] =>
  goods.map(({ most, price, refId, reward }) => {
    const piece = ItemUtils.design2itemList(reward)[0]!;
    const cost = ItemUtils.design2itemList(price);
    return {
      piece,
      price: cost[0]!,
      state: count(refId) < most ? 'open' : 'done',
      get: async (button) => {
        if (await confirmCost(cost, StringUtil.format(Language.exchangeThis, piece.itemName)))
          await submit(button, () => buy(refId, 1));
      },
    };
  });

type SuitUI = Pick<Required<OutfitEventUI>, 'boxCost' | 'btnExchange' | 'cost'>;

/** Question whether to get a suit of which the player already owns some pieces. Empty if the player owns none. */
export function ownedPiecesQuestion(suit: OutfitOffer): string {
  const owned = DressUtil.countOwned(suitPiecesOf(suit));
  return owned > 0 ? StringUtil.format(Language.hasSome, owned) : '';
}

/** Shows the price of a whole suit, and binds the button that exchanges tokens for the suit. */
export function bindSuitButton(
  { boxCost, btnExchange, cost }: SuitUI,
  suit: Goods | undefined,
  { buy, count }: PurchaseHandlers,
): void {
  boxCost.visible = !!suit;
  if (!suit) return;
  const price = ItemUtils.design2itemList(suit.price);
  const isSold = count(suit.refId) >= suit.most;
  cost.show(price[0]!);
  cost.visible = !isSold;
  btnExchange.gray = isSold;
  if (isSold) btnExchange.label = Language.exchanged;
  btnExchange.clickHandler = async () => {
    if (isSold) gameHooks.showTips(Language.exchanged);
    else if (ItemUtils.checkAndShowConsumeEnoughWithLog(price, { target: btnExchange })) {
      const question = ownedPiecesQuestion(suit);
      if (!question || (await confirmCost(price, question))) await submit(btnExchange, () => buy(suit.refId, 1));
    }
  };
}

interface Ware {
  readonly refId: number;
  /** Item that the player opens. `useReward` is the content of this item. */
  readonly reward: string;
  readonly useReward: string;
}

interface OpeningOptions {
  /** Reason why the player can't open any items now, if there is one. */
  readonly locked?: string;
  use(refId: number, count: number): Promise<unknown>;
}

/** Creates list rows for opening boxes. The price is one box; `left` is the number of boxes in the bag. */
export const openableWareRows = (wares: readonly Ware[], { locked, use }: OpeningOptions): Pack[] =>
  wares.map(({ refId, reward, useReward }) => {
    const ware = ItemUtils.design2itemList(reward)[0]!;
    const left = ware.getBagCount();
    return {
      name: ware.itemName,
      rewards: ItemUtils.design2itemList(useReward),
      asks: 'howManyToUse',
      price: { items: [new ItemVO(ware.itemRefId, 1)] },
      ...(left > 0 ? { left, limit: Language.ownedWares } : { note: Language.noWares }),
      ...(locked && { locked }),
      buy: (count) => use(refId, count),
    };
  });

/** Whether the player can buy the goods with gold, the currency that the shops earn. Such goods have a badge. */
export const canBuyWithGold = ({ most, price, refId }: Goods, { count }: Pick<PurchaseHandlers, 'count'>): boolean => {
  const cost = ItemUtils.design2itemList(price);
  const isLeft = most === 0 || count(refId) < most;
  return isLeft && cost[0]?.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR && ItemUtils.isCostEnough(cost);
};
