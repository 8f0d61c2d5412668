import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdTravelMerchantGift } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import { DyActivityUtils } from '../activity/DyActivityUtils';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { isSoldOn, type MerchantGift } from './TravelMerchantRules';
import { travelMerchantGiftRef } from './tables';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    [NotifyName.Open_LimitCaravanView]: undefined;
  }
}

interface State {
  /** What she bought, by activity and gift. */
  readonly bought: Keyed<CmdTravelMerchantGift, string>;
  /** She looked at his cart. */
  wasMet: boolean;
}

const { TravelMerchant } = CmdEnumActivityType;
const keyOf = (activityId: string, giftRefId: number): string => `${activityId}_${giftRefId}`;

/** A merchant who comes for some days, each with goods of its own. */
export class TravelMerchantProxy extends StateProxy<State> {
  static override readonly NAME: string = 'TravelMerchantProxy';

  static get re(): TravelMerchantProxy {
    return proxyOf(this);
  }

  protected fresh(): State {
    return { bought: new Keyed(({ activityId, giftRefId }) => keyOf(activityId, giftRefId)), wasMet: false };
  }

  override onRegister(): void {
    hear(CmdCode.TravelMerchantGiftBuyBc, this, ({ gift }) => gift && this.state.bought.patch([gift]));
    AppFacade.it.listen(this, {
      // Whoever plays when he comes is greeted at once.
      [DynamicActivityNames.ACTIVITY_BEGIN]: ({ activityType }) => {
        if (activityType === TravelMerchant) AppFacade.it.tell(NotifyName.Open_LimitCaravanView);
      },
    });
  }

  sendTravelMerchantGiftInfoInfo = () =>
    request(CmdCode.TravelMerchantGiftInfo, null, ({ gifts }) => this.state.bought.patch(gifts));

  sendTravelMerchantGiftBuy = (activityId: string, giftRefId: number) =>
    request(CmdCode.TravelMerchantGiftBuy, { activityId, giftRefId }, () => {
      const buyCount = this.boughtOf(activityId, giftRefId) + 1;
      this.state.bought.patch([new CmdTravelMerchantGift({ activityId, giftRefId, buyCount })]);
    });

  private boughtOf = (activityId: string, giftRefId: number): number =>
    this.state.bought.get(keyOf(activityId, giftRefId))?.buyCount ?? 0;

  /** He is here now. */
  get activity(): DynamicActivityVO | null {
    const [activity] = DynamicActivityProxy.re.getActivityVOs(TravelMerchant);
    return activity && DynamicActivityProxy.re.activityIsOpenAndGoing(activity.activityId) ? activity : null;
  }

  leftOf = ({ refId, buyLimitCount }: MerchantGift): number =>
    Math.max(0, buyLimitCount - this.boughtOf(this.activity?.activityId ?? '', refId));

  /** Today's goods; what has sold out comes last. */
  get gifts(): MerchantGift[] {
    const { activity } = this;
    if (!activity) return [];
    const today = DyActivityUtils.getTaskCurrDays(activity);
    const isSoldOut = (gift: MerchantGift): number => (this.leftOf(gift) > 0 ? 0 : 1);
    return activityTable(activity, travelMerchantGiftRef)
      .filter((gift) => isSoldOn(today, gift))
      .sort((a, b) => isSoldOut(a) - isSoldOut(b) || a.sort - b.sort);
  }

  /** Something can be bought. */
  hasLimitCaravanGift = (): boolean => this.gifts.some((gift) => this.leftOf(gift) > 0);

  hasLimitCaravanRP = (): boolean => !this.state.wasMet && this.hasLimitCaravanGift();

  resetLimitCaravanRP(): void {
    this.state.wasMet = true;
  }
}
