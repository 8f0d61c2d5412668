import { FOR_MONEY, isSoldOn, type MerchantGift } from '#features/travelMerchant/TravelMerchantRules';
import { travelMerchantGiftRef } from '#features/travelMerchant/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, dayIn, type Run, rowsOf } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import { sell } from '../kit/sell';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';

/** How often she bought each pack. */
type Bought = Record<number, number>;

const merchant = activity(CmdEnumActivityType.TravelMerchant, (): Bought => ({}));
const gifts = rowsOf('merchant', travelMerchantGiftRef);

const buy = sell(
  gifts
    .filter(({ giftType }) => giftType !== FOR_MONEY)
    .map(({ refId, gift, cost, buyLimitCount }) => ({ id: refId, item: gift, price: cost, amount: buyLimitCount })),
);

const isToday = (player: Player, run: Run<Bought>, gift: MerchantGift | undefined): boolean =>
  !!gift && isSoldOn(dayIn(player, run), gift);

const giftOf = (id: string | number): MerchantGift | undefined => gifts.find(({ refId }) => refId === Number(id));

export const handlers: Handlers = {
  [CmdCode.TravelMerchantGiftInfo]: (player) => ({
    gifts: merchant
      .runs(player)
      .flatMap(({ activityId, state }) =>
        Object.entries(state).map(([id, buyCount]) => ({ activityId, giftRefId: Number(id), buyCount })),
      ),
  }),
  [CmdCode.TravelMerchantGiftBuy]: merchant.play((player, { activityId, giftRefId }, run) => {
    if (!isToday(player, run, giftOf(giftRefId))) throw new Refusal('行商今天没带这件货');
    return { activityId, giftRefId, reward: buy(player, run.state, giftRefId) };
  }),
};

sells(CmdPayType.TravelMerchantGift, {
  check(player, { param, productId }) {
    const gift = giftOf(param);
    const [run] = merchant.runs(player);
    if (!run || !gift || gift.giftType !== FOR_MONEY || gift.productId !== productId) return false;
    return isToday(player, run, gift) && (run.state[gift.refId] ?? 0) < gift.buyLimitCount;
  },
  deliver(player, { param }) {
    const { refId, gift } = giftOf(param)!;
    const [run] = merchant.runs(player);
    const buyCount = (run?.state[refId] ?? 0) + 1;
    if (run) run.state[refId] = buyCount;
    const reward = grant(player, goodsOf(gift));
    player.tell(CmdCode.TravelMerchantGiftBuyBc, {
      gift: { activityId: run?.activityId ?? '', giftRefId: refId, buyCount, reward },
    });
  },
});
