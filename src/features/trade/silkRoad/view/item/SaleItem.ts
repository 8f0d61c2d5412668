import { colour } from '#assets/art/tokens';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdSilkRoadItem } from '#protocol/net';
import { SaleItemUI } from '#ui/silkRoad/item/SaleItem';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadUtil } from '../../SilkRoadUtil';
import { showBestMarkets } from '../markets';

/** List item for a good in the caravan's cargo, with its price and profit in the current town. */
export class SaleItem extends SaleItemUI {
  private cargo: CmdSilkRoadItem | null = null;

  constructor() {
    super();
    this.btn.clickHandler = () => this.sell();
    this.img1.skin = this.img2.skin = new ItemVO(eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN1).getItemIcon();
  }

  set dataSource(cargo: CmdSilkRoadItem) {
    this.cargo = cargo;
    const item = new ItemVO(cargo.itemRefId, cargo.count);
    const profit = SilkRoadUtil.getProfit(cargo);
    this.item.setData(item);
    this.lblName.text = item.itemName;
    this.lblName.color = item.orderColor;
    this.lbl1.text = `${cargo.price + profit}`;
    this.lbl2.text = `${profit}`;
    this.lbl2.color = profit > 0 ? colour.good : colour.bad;
    showBestMarkets(this.list, cargo.itemRefId);
  }

  /** Sells one piece of the good, unless that would be a loss. */
  private sell(): void {
    const { cargo } = this;
    if (!cargo) return;
    if (SilkRoadUtil.getProfit(cargo) < 0) UIHelper.showTips(Language.w267);
    else void submit(this.btn, () => SilkRoadProxy.re.sendSilkRoadSale([{ ...cargo, count: 1 }]));
  }
}
