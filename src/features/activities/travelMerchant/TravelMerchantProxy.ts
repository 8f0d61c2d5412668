import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { CountsById } from '#features/activities/activity/CountsById';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdTravelMerchantGift } from '#protocol/net';
import { isPackSoldOn, type MerchantGift } from './TravelMerchantRules';
import { travelMerchantGiftRef } from './tables';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.Open_LimitCaravanView]: undefined;
  }
}

const { TravelMerchant } = CmdEnumActivityType;

/** State of the travelling merchant, who visits for a few days and sells different packs each day. */
export class TravelMerchantProxy extends RecordsProxy {
  static override readonly NAME: string = 'TravelMerchantProxy';
  declare static readonly re: TravelMerchantProxy;

  readonly records = createActivityRecords({
    type: TravelMerchant,
    tables: { goods: travelMerchantGiftRef },
    known: () => ({
      bought: new CountsById('giftRefId', 'buyCount'),
      /** Whether the player has opened the merchant's view since the login. */
      wasMet: false,
    }),
  });

  override onRegister(): void {
    handleBroadcast(CmdCode.TravelMerchantGiftBuyBc, this, ({ gift }) => gift && this.keep(gift));
    AppFacade.it.listen(this, {
      // Open the merchant's view if the visit begins while the player is online.
      [DynamicActivityNames.ACTIVITY_BEGIN]: ({ activityType }) => {
        if (activityType === TravelMerchant) AppFacade.it.tell(NotifyName.Open_LimitCaravanView);
      },
    });
  }

  /** Requests how often the player has bought each pack of the travelling merchant. */
  sendTravelMerchantGiftInfoInfo = () =>
    request(CmdCode.TravelMerchantGiftInfo, null, ({ gifts }) => gifts.forEach(this.keep));

  sendTravelMerchantGiftBuy = (activityId: string, giftRefId: number) =>
    request(CmdCode.TravelMerchantGiftBuy, { activityId, giftRefId }, () =>
      this.records.get(activityId)?.bought.add(giftRefId),
    );

  private keep = (gift: CmdTravelMerchantGift): void => this.records.get(gift.activityId)?.bought.patch(gift);

  leftOf = ({ refId, buyLimitCount }: MerchantGift): number =>
    Math.max(0, buyLimitCount - (this.records.ongoing?.bought.of(refId) ?? 0));

  /** Packs that are sold today, with sold-out ones last. */
  get gifts(): MerchantGift[] {
    const { activity, goods } = this.records.ongoing ?? {};
    if (!activity || !goods) return [];
    const today = DyActivityUtils.getTaskCurrDays(activity);
    const isSoldOut = (gift: MerchantGift): number => (this.leftOf(gift) > 0 ? 0 : 1);
    return goods
      .filter((gift) => isPackSoldOn(today, gift))
      .sort((a, b) => isSoldOut(a) - isSoldOut(b) || a.sort - b.sort);
  }

  /** Whether the player can still buy any of today's packs. */
  hasLimitCaravanGift = (): boolean => this.gifts.some((gift) => this.leftOf(gift) > 0);

  hasLimitCaravanRP = (): boolean => !this.records.ongoing?.wasMet && this.hasLimitCaravanGift();

  resetLimitCaravanRP(): void {
    const { ongoing } = this.records;
    if (ongoing) ongoing.wasMet = true;
  }
}
