import { GiftPage, GiftType, isOffered, type LimitBuyGift } from '#features/limitBuyGift/LimitBuyGiftRules';
import { limitBuyGiftActivityRef } from '#features/limitBuyGift/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DAY } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { activity, type Run } from '../kit/activity/activity';
import { rowsEver } from '../kit/activity/files';
import { countList } from '../kit/counts';
import { goodsOf, grant } from '../kit/goods';
import { sell, type Ware } from '../kit/sell';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';

interface Bought {
  readonly counts: Record<number, number>;
  /** What comes day by day: when it was bought, and the days that were claimed. */
  readonly days: Record<number, { readonly buyTime: number; rewardDays: number }>;
  month: string;
}

const { LimitBuyGiftActivity } = CmdEnumActivityType;
const sale = activity(LimitBuyGiftActivity, {
  state: (): Bought => ({ counts: {}, days: {}, month: '' }),
});

type Sale = Run<Bought>;

const giftOf = ({ rows }: Pick<Sale, 'rows'>, refId: number | string): LimitBuyGift | undefined =>
  rows(limitBuyGiftActivityRef).find((gift) => gift.refId === Number(refId));

/** What comes day by day brings nothing at once. */
const wareOf = ({ refId, reward, rewardDay, cost, limitCount }: LimitBuyGift): Ware => ({
  ...{ id: refId, price: cost, amount: limitCount },
  item: rewardDay > 0 ? '' : reward,
});

/** Monthly limits end with the month. */
function ofThisMonth({ player, rows, state }: Sale): Bought {
  const { clock } = player.world;
  const month = new Date(clock.dayOf() * DAY).toISOString().slice(0, 7);
  if (state.month === month) return state;
  state.month = month;
  for (const { refId, clientPage } of rows(limitBuyGiftActivityRef))
    if (clientPage === GiftPage.monthly) delete state.counts[refId];
  return state;
}

function isForSale({ record }: Player, gift: LimitBuyGift, { counts, days }: Bought): boolean {
  const bought = (refId: number): number => counts[refId] ?? 0;
  const isLeft = bought(gift.refId) < gift.limitCount && !days[gift.refId];
  return isLeft && record.vipLevel >= gift.vipLevel && isOffered(gift, bought);
}

const infoOf = ({ counts, days }: Bought, refId: number) => ({
  giftInfo: { refId, buyCount: counts[refId] ?? 0 },
  ...(days[refId] && { dayInfo: { refId, ...days[refId] } }),
});

function startDays({ world: { clock } }: Player, { refId, rewardDay }: LimitBuyGift, { days }: Bought): void {
  if (rewardDay > 0) days[refId] = { buyTime: clock.now(), rewardDays: 0 };
}

export const handlers: Handlers = {
  [CmdCode.LimitBuyGiftActivityInfo]: sale.always((_, __, run) => {
    const { counts, days } = ofThisMonth(run);
    return {
      giftInfo: countList(counts, 'buyCount'),
      dayInfo: Object.entries(days).map(([refId, day]) => ({ refId: Number(refId), ...day })),
    };
  }),
  [CmdCode.LimitBuyGiftActivityBuy]: sale.play((player, { refId, buyCount }, run) => {
    const state = ofThisMonth(run);
    const gift = giftOf(run, refId);
    if (!gift || gift.type === GiftType.money || !isForSale(player, gift, state)) throw new Refusal('现在不能购买');
    const reward = sell([wareOf(gift)])(player, state.counts, refId, buyCount);
    startDays(player, gift, state);
    return { reward, ...infoOf(state, refId) };
  }),
  [CmdCode.LimitBuyGiftActivityDayReward]: sale.play((player, { refId }, run) => {
    const { state } = run;
    const { clock } = player.world;
    const gift = giftOf(run, refId);
    const day = state.days[refId];
    if (!gift || !day || clock.dayOf() - clock.dayOf(day.buyTime) < day.rewardDays)
      throw new Refusal('今天的礼物已经领过了');
    day.rewardDays++;
    const { rewardDays } = day;
    const isLast = rewardDays >= gift.rewardDay;
    const { giftInfo } = infoOf(state, refId);
    if (isLast) delete state.days[refId];
    const dayInfo = { refId, buyTime: isLast ? 0 : day.buyTime, rewardDays };
    return { reward: grant(player, goodsOf(gift.reward)), giftInfo, dayInfo };
  }),
};

/** What is paid for is hers; who paid twice, or too late, has all of its days at once. */
function deliver(player: Player, gift: LimitBuyGift): void {
  const [run] = sale.runs(player);
  const { refId, reward, rewardDay } = gift;
  const comesDaily = rewardDay > 0 && run !== undefined && !run.state.days[refId];
  const goods = comesDaily ? [] : grant(player, goodsOf(reward, Math.max(1, rewardDay)));
  if (run) run.state.counts[refId] = (run.state.counts[refId] ?? 0) + 1;
  if (comesDaily) startDays(player, gift, run.state);
  const info = run && { activityId: run.activityId, ...infoOf(run.state, refId) };
  player.tell(CmdCode.LimitBuyGiftActivityBuyBc, { reward: goods, ...info });
}

export function start(): void {
  sells(CmdPayType.LimitBuyGiftActivityType, {
    find: ({ param }) => giftOf({ rows: rowsEver(LimitBuyGiftActivity) }, param),
    check: (player, { param, productId }) => {
      const run = sale.runs(player).find((one) => giftOf(one, param));
      const gift = run && giftOf(run, param);
      return gift?.productId === productId && isForSale(player, gift, ofThisMonth(run!));
    },
    deliver: (player, { param }) => deliver(player, giftOf({ rows: rowsEver(LimitBuyGiftActivity) }, param)!),
  });
  // Each gift comes in a letter with its own name.
  sale.owes((run) => {
    const { player, state } = run;
    for (const [refId, { rewardDays }] of Object.entries(state.days)) {
      const { name, reward, rewardDay } = giftOf(run, refId)!;
      player.world.events.emit('owed', player, name, goodsOf(reward, rewardDay - rewardDays));
    }
    return [];
  });
}
