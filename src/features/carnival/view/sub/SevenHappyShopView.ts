import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { Pack } from '#kit/view/pack';
import { SevenHappyShopViewUI } from '#ui/sevenHappy/sub/SevenHappyShopView';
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
  const forVip = GlobalData.player.vipLevel < vipLevel ? StringUtil.format(Language.w22, vipLevel) : '';
  const locked = record.isOver ? Language.p181 : forVip;
  return {
    name,
    rewards: ItemUtils.design2itemList(reward),
    price: { items: ItemUtils.design2itemList(realPrice) },
    left: Math.max(0, record.leftOf(goods)),
    limit: Language.p650,
    asks: 'whether',
    ...(locked && { locked, note: locked }),
    buy: () => SevenHappyProxy.re.sendCmdSevenHappyBuyShopItemReqMsg(record.dynamicVO.activityId, refId, 1),
  };
}
