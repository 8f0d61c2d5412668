import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import type { CmdSilkRoadRatioInfo } from '#protocol/net';
import { PriceDialogUI } from '#ui/silkRoad/PriceDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { findProducerCity, goodsOfCity } from '../TradeRules';

/** Good or town to show first. Defaults to the first town. */
type PriceArgs = { readonly itemId: number } | readonly [city: number, good?: number] | undefined;

const [RISE, FALL] = ['ui/noCompress/common/com_arrow_green.png', 'ui/noCompress/common/com_arrow_red.png'];

/** Shows what each town pays for a good, and how the good's price changes during the day. */
export class PriceDialog extends view(PriceDialogUI)<PriceArgs> {
  /** Index of the good to select together with a town. Always 0, except for the town that the dialog opens with. */
  private first = 0;

  protected override listens(): EventHandlers {
    return { [CmdCode.SilkRoadPriceInfo]: this.showPrices, [CmdCode.HourRefreshBc]: this.ask };
  }

  protected override onInitUI(): void {
    const { listCity, listItem, listPrice } = this.ui;
    listCity.renderHandler = (cell: { imgTab: Image; btn: Label; img: Image }, index: number) => {
      const { cityId, name } = this.cities[index]!;
      cell.imgTab.skin = `ui/kit/${index === listCity.selectedIndex ? 'cardOn' : 'card'}.png`;
      cell.btn.text = name;
      cell.img.visible = cityId === SilkRoadProxy.re.getCurCity();
    };
    listItem.renderHandler = (cell: { imgSelect: Image; img: Image; lbl: Label; lblCount: Label }, index: number) => {
      const good: number = listItem.array[index];
      const item = new ItemVO(good);
      cell.imgSelect.skin = `ui/kit/${index === listItem.selectedIndex ? 'cardOn' : 'card'}.png`;
      cell.img.skin = item.getItemIcon();
      cell.lbl.text = item.itemName;
      cell.lblCount.text = `${SilkRoadProxy.re.countOf(good) || ''}`;
    };
    listPrice.renderHandler = (cell: { lblCity: Label; lblPrice: Label; imgArrow: Image }, index: number) => {
      const { cityId, ratio, isGood }: CmdSilkRoadRatioInfo & { isGood: boolean } = listPrice.array[index];
      cell.lblCity.text = SilkRoadRefMgr.it.getCityRef(cityId)?.name ?? '';
      cell.lblPrice.text = `${ratio}%`;
      cell.lblPrice.color = isGood ? colour.good : colour.bad;
      cell.imgArrow.skin = isGood ? RISE : FALL;
    };
    listCity.selectEnable = listItem.selectEnable = true;
    listCity.selectHandler = () => this.showCity();
    listItem.selectHandler = () => this.ask();
  }

  protected override updateUI(): void {
    const { listCity } = this.ui;
    const [city = 0, good = 0] = this.wanted;
    listCity.array = this.cities;
    const home = good > 0 ? findProducerCity(this.cities, good) : SilkRoadRefMgr.it.getCityRef(city);
    this.first = home && good > 0 ? goodsOfCity(home).indexOf(good) : 0;
    listCity.selectedIndex = -1;
    listCity.selectedIndex = home ? this.cities.indexOf(home) : 0;
  }

  private get wanted(): readonly [city?: number, good?: number] {
    const { args } = this;
    return args && 'itemId' in args ? [0, args.itemId] : (args ?? []);
  }

  private get cities() {
    return SilkRoadRefMgr.it.getCityRefs();
  }

  private showCity(): void {
    const { ui } = this;
    const city = this.cities[ui.listCity.selectedIndex];
    if (!city) return;
    const here = SilkRoadProxy.re.getCurCity();
    const [cost] = ItemUtils.design2itemList(SilkRoadRefMgr.it.getMoveRef(here, city.cityId)?.moveCost);
    ui.lblCurCity.text = SilkRoadRefMgr.it.getCityRef(here)?.name ?? '';
    ui.imgCost.skin = cost?.getItemIcon() ?? '';
    ui.lblCost.text = `${cost?.count ?? 0}`;
    ui.listCity.refresh();
    ui.listItem.selectedIndex = -1;
    ui.listItem.array = goodsOfCity(city);
    ui.listItem.selectedIndex = this.first;
    ui.listItem.scrollTo(this.first);
    this.first = 0;
  }

  private ask(): void {
    const good: number | null = this.ui.listItem.selectedItem;
    if (good) void SilkRoadProxy.re.sendSilkRoadPriceInfo(good);
    this.ui.listItem.refresh();
    this.showPrices();
  }

  /** Shows the prices of the selected good. The list stays empty until the prices are loaded. */
  private showPrices(): void {
    const { listItem, listPrice, graph } = this.ui;
    const good: number = listItem.selectedItem ?? 0;
    const prices = SilkRoadProxy.re.getPrice(good);
    const cost = prices?.produceRatioInfo?.ratio ?? 0;
    listPrice.array = [...(prices?.sellRatioInfo ?? [])]
      .sort((a, b) => a.cityId - b.cityId)
      .map(({ cityId, ratio }) => ({ cityId, ratio, isGood: ratio >= cost }));
    graph.show(good, prices?.priceInfo ?? []);
  }
}
