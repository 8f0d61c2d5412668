import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdSilkRoadItem } from '#protocol/net';
import { ExchangeDialogUI } from '#ui/silkRoad/ExchangeDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { goodsOfCity } from '../TradeRules';

const BUYING = 0;

/** Market of the caravan's current town, for buying and selling goods. */
export class ExchangeDialog extends view(ExchangeDialogUI, eOpenRefId.SilkRoad) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.SilkRoadCityInfo, CmdCode.SilkRoadBuy, CmdCode.SilkRoadSale], this.show),
      ...onAny([CmdCode.HourRefreshBc, CmdCode.ItemBc], this.show),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const city = SilkRoadProxy.re.getCurCity();
    ui.lblTitle.text = SilkRoadRefMgr.it.getCityRef(city)?.name ?? '';
    ui.imgCost.skin = new ItemVO(eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN1).getItemIcon();
    ui.list.renderHandler = (cell: { item: ItemBox }, index: number) => {
      const { itemRefId, count }: CmdSilkRoadItem = ui.list.array[index];
      cell.item.setData(new ItemVO(itemRefId, count));
    };
    ui.tab.selectHandler = () => this.show();
    ui.tab.selectedIndex = BUYING;
    ui.btnPrice.clickHandler = () => pushView(ui.btnPrice, 'PriceDialog', [city]);
    ui.btn.clickHandler = () => this.sellAll();
    ui.btnStart.clickHandler = () => this.setOut();
    void SilkRoadProxy.re.sendSilkRoadCityInfo();
  }

  /** Cargo that sells at a profit in this town. */
  private get saleable(): CmdSilkRoadItem[] {
    return SilkRoadProxy.re.getItems(true).filter((cargo) => SilkRoadUtil.getProfit(cargo) > 0);
  }

  private get total(): number {
    return this.saleable.reduce((sum, cargo) => sum + (SilkRoadUtil.getProfit(cargo) + cargo.price) * cargo.count, 0);
  }

  private show(): void {
    const { ui, total } = this;
    const { re } = SilkRoadProxy;
    const isBuying = ui.tab.selectedIndex === BUYING;
    const city = SilkRoadRefMgr.it.getCityRef(re.getCurCity());
    const cargo = re.getItems(true);
    // Prices are unknown until the towns have been loaded.
    const isKnown = re.getCityInfo(re.getCurCity()) !== null;
    ui.lblCurNum.text = `${re.getItemCount()}`;
    ui.lblTotalNum.text = `/${SilkRoadUtil.getTotal()}`;
    ui.list.array = re.getItems();
    ui.listItem.visible = isBuying;
    ui.listItem1.visible = !isBuying;
    ui.boxNone.visible = !isBuying && cargo.length === 0;
    ui.listItem.array = isBuying && isKnown && city ? goodsOfCity(city) : [];
    ui.listItem1.array = isBuying ? [] : cargo;
    ui.lblCost.text = MathUtil.brief(total);
    ui.btn.gray = total <= 0;
  }

  private sellAll(): void {
    const { saleable, ui } = this;
    if (saleable.length === 0) UIHelper.showTips(Language.w98);
    else void submit(ui.btn, () => SilkRoadProxy.re.sendSilkRoadSale(saleable));
  }

  private setOut(): void {
    if (!SilkRoadUtil.canMove()) {
      SilkRoadUtil.refill();
      return;
    }
    this.destroy();
    AppFacade.it.tell(NotifyName.SilkRoadStart);
  }
}
