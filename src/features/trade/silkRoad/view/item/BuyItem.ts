import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { BuyItemUI } from '#ui/silkRoad/item/BuyItem';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { SilkRoadUtil } from '../../SilkRoadUtil';
import { showBestMarkets } from '../markets';

const MONEY = eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN1;

/** List item for a good that the town sells. Each tap on the button buys one piece. */
export class BuyItem extends BuyItemUI {
  private good = 0;

  constructor() {
    super();
    this.btn.clickHandler = () => void this.buy();
  }

  set dataSource(good: number) {
    if (!good) return;
    this.good = good;
    const item = new ItemVO(good);
    const price = SilkRoadUtil.getPrice(good);
    const { re } = SilkRoadProxy;
    const bought = re.getCityInfo(re.getCurCity())?.itemRepertory.find(({ itemId }) => itemId === good)?.buyCount ?? 0;
    const left = (SilkRoadRefMgr.it.getItemRef(good)?.repertory ?? 0) - bought;
    const isShort = price > ItemUtils.getResItemNum(MONEY);
    this.item.setData(item);
    this.lblName.text = item.itemName;
    this.lblName.color = item.orderColor;
    this.imgCost.skin = new ItemVO(MONEY).getItemIcon();
    this.lblCost.text = `${price}`;
    this.lblLeft.text = StringUtil.format(Language.goodsLeft, left);
    this.btn.visible = left > 0;
    this.btn.gray = isShort;
    this.btn.label = isShort ? Language.w262 : Language.p118;
    this.imgOver.visible = left <= 0;
    showBestMarkets(this.list, good);
  }

  private async buy(): Promise<void> {
    const price = SilkRoadUtil.getPrice(this.good);
    if (SilkRoadUtil.getRoom() <= 0) UIHelper.showTips(Language.w105);
    else if (ItemUtils.checkAndShowConsumeEnough([new ItemVO(MONEY, price)])) {
      // Send only one purchase at a time, even for different goods: each request names a free cargo slot, which depends
      // on the previous purchase.
      const send = () => submit(this.btn, () => SilkRoadProxy.re.sendSilkRoadBuy(this.good, price));
      if (await sendOnce(this.parent!, send)) UIHelper.showTips(Language.p305);
    }
  }
}
