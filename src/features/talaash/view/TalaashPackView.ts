import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { Pack, Price } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { TalaashPackViewUI } from '#ui/talaash/TalaashPackView';
import { RecordPage } from '../../activity/view/RecordPage';
import { type PetBoard, TalaashProxy } from '../TalaashProxy';
import { FREE, giftOf, PAID_TODAY } from '../TalaashRules';

type Gift = ReturnType<typeof giftOf>;

function priceOf({ type, price, chargeVipExp }: Gift): Price {
  if (type === FREE) return 'free';
  return type === PAID_TODAY ? { charge: chargeVipExp } : { items: ItemUtils.design2itemList(price) };
}

/** Gifts with keys: a free one, some for diamonds, and one for what she paid today. */
export class TalaashPackView extends view(TalaashPackViewUI, eOpenRefId.Talaash, RecordPage) {
  protected readonly records = TalaashProxy.re.records;

  protected override listens(): Listens {
    return { ...super.listens(), ...on([CmdCode.PlayerBc], this.updateUI) };
  }

  protected show({ gifts, giftInfo, activity }: PetBoard): void {
    this.ui.panel.array = gifts
      .map(giftOf)
      .sort((a, b) => a.type - b.type || giftInfo.of(a.refId) - giftInfo.of(b.refId))
      .map((gift): Pack => {
        const { refId, desc, reward, most } = gift;
        return {
          name: desc,
          rewards: ItemUtils.design2itemList(reward),
          price: priceOf(gift),
          ...(most > 0 && { left: Math.max(0, most - giftInfo.of(refId)), limit: Language.p650 }),
          asks: most > 1 ? 'howMany' : 'whether',
          buy: (count) => TalaashProxy.re.buyGift(activity.activityId, refId, count),
        };
      });
  }
}
