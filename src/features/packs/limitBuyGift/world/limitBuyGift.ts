import { ShopItemBuyType } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { allSeasonsReader, type RowReader } from '#world/kit/activity/files';
import { type Packs, packs, type SoldPack } from '#world/kit/activity/packs';
import { countList } from '#world/kit/counts';
import { grant, mailGoods, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { GiftPage, GiftType, hasRequiredPacks, type LimitBuyGift } from '../LimitBuyGiftRules';
import { limitBuyGiftActivityRef } from '../tables';

const { LimitBuyGiftActivity } = CmdEnumActivityType;
const { LIFE_LONG, MONTHLY } = ShopItemBuyType;

const sale = activity(LimitBuyGiftActivity, {
  gifts: packs({
    rows: (rows) =>
      rows(limitBuyGiftActivityRef).map((gift) => ({
        ...gift,
        price: gift.type === GiftType.things ? gift.cost : '',
        most: gift.limitCount,
        // Packs with daily rewards deliver nothing at the time of purchase.
        reward: gift.rewardDay > 0 ? '' : gift.reward,
      })),
    renews: ({ clientPage }) => (clientPage === GiftPage.monthly ? MONTHLY : LIFE_LONG),
    isOpen: (gift, own) => canBuyGift(gift, own),
    payType: CmdPayType.LimitBuyGiftActivityType,
    tell: deliverGift,
  }),
  /** Daily rewards that are still running, by pack id: purchase time, and number of days already claimed. */
  days: (): Record<number, { readonly buyTime: number; rewardDays: number }> => ({}),
});

type Sale = RoundOf<typeof sale>;

const giftOf = (rows: RowReader, id: number | string): LimitBuyGift =>
  rows(limitBuyGiftActivityRef).find(({ refId }) => refId === Number(id))!;

function canBuyGift(gift: LimitBuyGift, { countOf, round }: Pick<Packs, 'countOf' | 'round'>): boolean {
  const comes = sale.whole(round).days[gift.refId];
  return !comes && round.player.record.vipLevel >= gift.vipLevel && hasRequiredPacks(gift, countOf);
}

const infoOf = ({ days, gifts }: Sale, refId: number) => ({
  giftInfo: { refId, buyCount: gifts.countOf(refId) },
  ...(days[refId] && { dayInfo: { refId, ...days[refId] } }),
});

/** Starts the daily rewards of a bought pack. Returns false if the pack has none, or if they are already running. */
function startDailyRewards({ days, player, rows }: Sale, refId: number): boolean {
  if (days[refId] || giftOf(rows, refId).rewardDay === 0) return false;
  days[refId] = { buyTime: player.world.clock.now(), rewardDays: 0 };
  return true;
}

/**
 * Delivers a pack that was paid with real money. If the pack's daily rewards can't start, because they are already
 * running or the activity has ended, the player gets the rewards of all days at once.
 */
function deliverGift(player: Player, { activityId, refId, reward }: SoldPack): void {
  const run = sale.run(player, activityId);
  const gift = giftOf(run?.rows ?? allSeasonsReader(LimitBuyGiftActivity), refId);
  const atOnce = run && startDailyRewards(run, refId) ? '' : gift.rewardDay > 0 ? gift.reward : '';
  player.tell(CmdCode.LimitBuyGiftActivityBuyBc, {
    reward: [...reward, ...grant(player, resolveGoods(atOnce, gift.rewardDay))],
    ...(run && { activityId, ...infoOf(run, refId) }),
  });
}

export const requestHandlers: Handlers = {
  [CmdCode.LimitBuyGiftActivityInfo]: sale.always((_, __, { days, gifts }) => ({
    giftInfo: countList(gifts.bought, 'buyCount'),
    dayInfo: Object.entries(days).map(([refId, day]) => ({ refId: Number(refId), ...day })),
  })),
  [CmdCode.LimitBuyGiftActivityBuy]: sale.play((_, { refId, buyCount }, run) => {
    const reward = run.gifts.buy(refId, buyCount);
    startDailyRewards(run, refId);
    return { reward, ...infoOf(run, refId) };
  }),
  [CmdCode.LimitBuyGiftActivityDayReward]: sale.play((player, { refId }, run) => {
    const { days, rows } = run;
    const { clock } = player.world;
    const day = days[refId];
    if (!day || clock.dayOf() - clock.dayOf(day.buyTime) < day.rewardDays) throw new Refusal('今天的礼物已经领过了');
    day.rewardDays++;
    const { rewardDays } = day;
    const gift = giftOf(rows, refId);
    const isLast = rewardDays >= gift.rewardDay;
    const { giftInfo } = infoOf(run, refId);
    if (isLast) delete days[refId];
    const dayInfo = { refId, buyTime: isLast ? 0 : day.buyTime, rewardDays };
    return { reward: grant(player, resolveGoods(gift.reward)), giftInfo, dayInfo };
  }),
};

// When the activity closes, mail the unclaimed daily rewards of each pack, with the pack's name as the title.
sale.owes(({ days, player, rows }) => {
  for (const [refId, { rewardDays }] of Object.entries(days)) {
    const { name, reward, rewardDay } = giftOf(rows, refId);
    mailGoods(player, name, resolveGoods(reward, rewardDay - rewardDays));
  }
  return [];
});
