import { ItemUtils } from '#data/item/ItemUtils';
import { ConstantRefMgr } from '#data/ref/tables/CommonRefs';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { confirmCost } from '#kit/view/ask';
import { orderProduct } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import { DoubleSeventhFestivalProxy } from '../DoubleSeventhFestivalProxy';
import { type DoubleSeventhFestivalVO, FestivalPage } from '../DoubleSeventhFestivalVO';

const CORAL = 'ui/kit/smallCoral.png';

const later = (day: number): NamedClaim['button'] => ({
  label: Language.t6,
  isPale: true,
  tap: () => gameHooks.showTips(StringUtil.format(Language.y47, numberToChinese(day))),
});

/** Starts the payment for the gift list, a product that adds a second login gift for each day. */
export const buyGiftList = ({ activity }: DoubleSeventhFestivalVO, control: Node): Promise<boolean> =>
  orderProduct(control, { product: Number(activity.extend) }, Language.giftList);

async function makeUp(activityId: string, day: number, control: Node): Promise<void> {
  const price = ConstantRefMgr.it.getConstantRefById('DoubleSeventhFestivalLoginRewardCost')?.value;
  if (await confirmCost(ItemUtils.design2itemList(price), Language.y44))
    await submit(control, () =>
      DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalLoginReward(activityId, day, true),
    );
}

type Rows = (festival: DoubleSeventhFestivalVO) => readonly NamedClaim[];

/** Functions that create the list rows for each page of the Double Seventh Festival. */
export const festivalRows: Readonly<Record<FestivalPage, Rows>> = {
  [FestivalPage.login]: ({ activity: { activityId }, giftState, gifts, today }) =>
    gifts.map(({ desc, refId, reward }) => {
      const state = giftState(refId);
      return {
        label: desc,
        now: Math.min(today, refId),
        goal: refId,
        rewards: ItemUtils.design2itemList(reward),
        state: state === 'done' || state === 'ready' ? state : 'open',
        ...(state === 'later' && { button: later(refId) }),
        ...(state === 'missed' && {
          button: { label: Language.p821, skin: CORAL, tap: (control) => void makeUp(activityId, refId, control) },
        }),
        take: () => DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalLoginReward(activityId, refId, false),
      };
    }),

  [FestivalPage.investment]: (festival) =>
    festival.payOuts.map(({ desc, refId, reward }) => {
      const { activity, buyInvestment, payOutState, today } = festival;
      const state = payOutState(refId);
      const buy = { label: Language.p118, skin: CORAL, tap: (control: Node) => void buyGiftList(festival, control) };
      return {
        label: desc,
        state,
        now: Math.min(today, refId),
        goal: refId,
        rewards: ItemUtils.design2itemList(reward),
        ...(state === 'open' && { button: buyInvestment ? later(refId) : buy }),
        isOver: activity.isOver,
        take: () => DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalInvestmentReward(activity.activityId, refId),
      };
    }),

  [FestivalPage.charge]: ({ activity: { activityId, isOver }, chargeState, charges, paid }) =>
    charges.map((row) => ({
      label: row.desc,
      state: chargeState(row),
      now: paid,
      goal: row.vipExp,
      progress: `${Math.round((100 * paid * row.showProgress) / row.vipExp) / 100}/${row.showProgress}`,
      rewards: ItemUtils.design2itemList(row.reward),
      way: eGetWayType.RECHARGE_DIAMOND,
      openLabel: Language.p202,
      isOver,
      take: () => DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalChargeReward(activityId, row.refId),
    })),

  [FestivalPage.task]: ({ activity: { activityId, isOver }, task, wishes, wishState }) =>
    wishes.map(({ desc, finishCondition, progress, refId, reward }) => ({
      label: StringUtil.format(Language.featherTask, desc, progress),
      state: wishState(refId),
      now: longToNumber(task.get(refId)?.progress),
      goal: Number(finishCondition.target),
      rewards: ItemUtils.design2itemList(reward),
      way: eGetWayType.DIAMOND_WISH,
      openLabel: Language.goWish,
      isOver,
      take: () => DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalTaskReward(activityId, refId),
    })),
};
