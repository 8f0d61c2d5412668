import { activityCopyPriceRef } from '#data/ref/tables/tables';
import { eActivityCopyPrice } from '#framework/enums/activities';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { globalTalentGiftRef, monthSignInRef, weekendRewardRef } from '../tables';
import {
  daysBoughtToday,
  eMonthSignlnSendState,
  eMonthSignlnSignInAgain,
  isGiftTime,
  type MonthSignProgress,
  SIGN_IN_ROUND_DAYS,
  weekendGiftOf,
} from '../WelfareRules';

const { FREE_CHECK_IN, SUPPLEMENTARY_SIGNATURE, ONCE_AGAIN } = eMonthSignlnSendState;
const { IS_CHECK_IN, YI_CHECK_IN } = eMonthSignlnSignInAgain;
const WEEK = 7;

const days = loadRows(monthSignInRef);
const rounds = new Set(days.map(({ round }) => round)).size;
const gifts = loadRows(globalTalentGiftRef);
const weekends = loadRows(weekendRewardRef);
const lastWeekend = Math.max(...weekends.map(({ refId }) => refId));
const prices = loadRows(activityCopyPriceRef).filter(({ type }) => type === eActivityCopyPrice.signIn);

interface Memory {
  /** Index of the current 30-day sign-in round since registration. `signed` counts the days signed in this round. */
  month: number;
  signed: number;
  /** Date of the last free sign-in, in days since 1970. `signedThatDay`: the day of the round (1 to 30) signed then. */
  day: number;
  signedThatDay: number;
  /** Day of the latest payment, which unlocks a second sign-in gift. `again` is the state of that gift. */
  againDay: number;
  again: number;
  giftDay: number;
  gifts: number[];
  weekend: number;
  weekendGifts: number[];
}

const memory = definePlayerState<Memory>('welfare', () => ({
  month: 0,
  signed: 0,
  day: -1,
  signedThatDay: 0,
  againDay: -1,
  again: 0,
  giftDay: -1,
  gifts: [],
  weekend: -1,
  weekendGifts: [],
}));

/** The player's progress in the monthly sign-in. After 30 days, a new round begins and unsigned days are lost. */
function signOf(player: Player): MonthSignProgress {
  const { clock } = player.world;
  const own = memory(player);
  const today = clock.dayOf();
  const age = today - clock.dayOf(player.record.registerTime);
  const month = Math.floor(age / SIGN_IN_ROUND_DAYS);
  if (own.month !== month) Object.assign(own, { month, signed: 0, signedThatDay: 0 });
  const before = (month % rounds) * SIGN_IN_ROUND_DAYS;
  const signIn = own.day === today;
  return {
    progressRefId: before + (age % SIGN_IN_ROUND_DAYS) + 1,
    todayRefId: before + (signIn ? own.signedThatDay : own.signed + 1),
    currRefId: own.signed > 0 ? before + own.signed : 0,
    signIn,
    signInAgain: own.againDay === today ? own.again : 0,
  };
}

/**
 * Signs in for today, or for a missed day at a price, or claims today's gift again, depending on `type`. Returns the id
 * of the sign-in day's table row.
 */
function sign(player: Player, type: number): number {
  const own = memory(player);
  const now = signOf(player);
  if (type === FREE_CHECK_IN) {
    if (now.signIn) throw new Refusal('今天已经签到过了');
    own.signedThatDay = ++own.signed;
    own.day = player.world.clock.dayOf();
    return now.todayRefId;
  }
  if (type === SUPPLEMENTARY_SIGNATURE) {
    if (!now.signIn || now.currRefId >= now.progressRefId) throw new Refusal('没有可以补签的日子');
    deduct(player, resolveGoods(prices[Math.min(daysBoughtToday(now), prices.length - 1)]!.cost));
    own.signed++;
    return now.currRefId + 1;
  }
  if (type !== ONCE_AGAIN || !now.signIn || now.signInAgain !== IS_CHECK_IN) throw new Refusal('现在不能再领一次');
  own.again = YI_CHECK_IN;
  return now.todayRefId;
}

function giftsOf(player: Player): number[] {
  const own = memory(player);
  const day = player.world.clock.dayOf();
  if (own.giftDay !== day) Object.assign(own, { giftDay: day, gifts: [] });
  return own.gifts;
}

/** The player's claimed weekend gifts, and the number of this weekend, counted from 1 since the server opened. */
function weekendOf(player: Player) {
  const { clock, store } = player.world;
  const own = memory(player);
  // Weekend gifts last until Monday, so weeks begin on Tuesday. Day 0 is a Thursday, so day 5 is a Tuesday.
  const weekOf = (day: number): number => Math.floor((day - 5) / WEEK);
  const week = weekOf(clock.dayOf());
  if (own.weekend !== week) Object.assign(own, { weekend: week, weekendGifts: [] });
  return { own, round: week - weekOf(clock.dayOf(store.data.openTime)) + 1 };
}

const weekdayOf = (day: number): number => ((day + 3) % WEEK) + 1;

export const requestHandlers: Handlers = {
  [CmdCode.MonthSignInInfo]: signOf,
  [CmdCode.MonthSignIn]: (player, { type }) => ({
    type,
    reward: grant(player, resolveGoods(days.get(sign(player, type))!.reward)),
  }),
  [CmdCode.GlobalTalentSignForInfo]: (player) => ({ signForRefIds: giftsOf(player) }),
  [CmdCode.GlobalTalentSignFor]: (player, { signForRefId }) => {
    const { clock } = player.world;
    const gift = gifts.get(signForRefId);
    const taken = giftsOf(player);
    const isOpen = !!gift && isGiftTime(gift.rewardTime, clock.now() - clock.startOf(clock.dayOf()));
    if (!isOpen || taken.includes(signForRefId)) throw new Refusal('这份好礼现在不能领');
    taken.push(signForRefId);
    return { signForRefId, reward: grant(player, resolveGoods(gift.reward)) };
  },
  [CmdCode.WeekendRewardInfo]: (player) => {
    const { own, round } = weekendOf(player);
    return { rewardId: own.weekendGifts, round };
  },
  [CmdCode.WeekendRewardTake]: (player, { sort }) => {
    const { own, round } = weekendOf(player);
    const isToday = sort > 0 && sort === weekendGiftOf(weekdayOf(player.world.clock.dayOf()));
    if (!isToday || own.weekendGifts.includes(sort)) throw new Refusal('今天没有这份好礼');
    own.weekendGifts.push(sort);
    const row = weekends.get(Math.min(round, lastWeekend), sort)!;
    return { rewardId: own.weekendGifts, reward: grant(player, resolveGoods(row.reward)) };
  },
};

/** Lets players claim the sign-in gift of the day a second time after their first payment of the day. */
export function start(world: World): void {
  world.events.on('paid', (player) => {
    const own = memory(player);
    const today = world.clock.dayOf();
    if (own.againDay === today) return;
    Object.assign(own, { againDay: today, again: IS_CHECK_IN });
    player.tell(CmdCode.MonthSignInAgainBc, {});
  });
}
