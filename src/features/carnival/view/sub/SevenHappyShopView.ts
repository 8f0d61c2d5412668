import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { Pack } from '#kit/view/pack';
import { SevenHappyShopViewUI } from '#ui/sevenHappy/sub/SevenHappyShopView';
import { DynamicActivityProxy } from '../../../activity/DynamicActivityProxy';
import { SevenHappyProxy } from '../../SevenHappyProxy';
import type { CarnivalGoods, SevenHappyVO } from '../../SevenHappyVO';

/** What is sold on a day. */
export class SevenHappyShopView extends SevenHappyShopViewUI {
  setData(day: number, record: SevenHappyVO): void {
    this.list.array = record.goodsOn(day).map((goods) => packOf(goods, record));
  }
}

function packOf(goods: CarnivalGoods, record: SevenHappyVO): Pack {
  const { refId, name, reward, realPrice, vipLevel } = goods;
  const { activityId } = record.dynamicVO;
  return {
    name,
    rewards: ItemUtils.design2itemList(reward),
    price: { items: ItemUtils.design2itemList(realPrice) },
    left: Math.max(0, record.leftOf(goods)),
    limit: Language.p650,
    asks: 'whether',
    ...lockOf(vipLevel, activityId),
    buy: () => SevenHappyProxy.re.sendCmdSevenHappyBuyShopItemReqMsg(activityId, refId, 1),
  };
}

/** Why something can't be bought. */
function lockOf(vipLevel: number, activityId: string): Pick<Pack, 'locked'> {
  if (!DynamicActivityProxy.re.activityIsOpenAndGoing(activityId)) return { locked: Language.p181 };
  return GlobalData.player.vipLevel < vipLevel ? { locked: StringUtil.format(Language.soldToVip, vipLevel) } : {};
}
