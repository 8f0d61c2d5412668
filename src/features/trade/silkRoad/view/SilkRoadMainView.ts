import { townGate } from '#assets/art/caravanRoad';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { weekStart } from '#framework/time/week';
import { StringUtil } from '#framework/util/StringUtil';
import { Utils } from '#framework/util/Utils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import type { VipUnlockItem } from '#kit/item/VipUnlockItem';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdSilkRoadItem } from '#protocol/net';
import { MapViewUI } from '#ui/kit/map/MapView';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { SilkRoadCityItem } from './item/SilkRoadCityItem';
import { eventMarkersIn, showEventMarkers } from './meetings';

/** Vertical distance in pixels between the houses and the road, so that the camels pass in front of the houses. */
const ROAD_GAP = 22;
const AUTO = 'SilkRoadAuto';
const SUMMARY_WEEK_KEY = 'SilkRoadPunch';
/** Delay before a second confirmation dialog, so that the first one has closed. */
const QUESTION_DELAY_MS = 200;

/** Map of the trade route, with its towns and the player's caravan. */
export class SilkRoadMainView extends view(MapViewUI, eOpenRefId.SilkRoad) {
  static override readonly NAME: string = 'SilkRoadMainView';
  private readonly cities: SilkRoadCityItem[] = [];
  private vipMark: VipUnlockItem | null = null;
  private isWalking = false;

  protected override listens(): EventHandlers {
    const { SilkRoadInfo, SilkRoadBuy, SilkRoadSale, SilkRoadOneKeyDeal } = CmdCode;
    return {
      ...onAny([SilkRoadBuy, SilkRoadSale, SilkRoadOneKeyDeal], this.show),
      ...onAny([CmdCode.SilkRoadEventBc, CmdCode.SilkRoadDealEvent], this.showEvents),
      [SilkRoadInfo]: () => {
        this.show();
        this.showEvents();
        this.showLastWeek();
      },
      [CmdCode.SilkRoadStart]: ([from, to]) => void this.walk(from, to),
      [CmdCode.SilkRoadLastRankTipsBc]: this.showLastWeek,
      [CmdCode.FuncOpenBc]: this.showUnlockedFeatures,
      [NotifyName.RPSilkRoadEvent]: () => {
        for (const marker of eventMarkersIn(this.ui.boxEvents)) marker.showBadge();
      },
      [NotifyName.SilkRoadStart]: () => this.setSelecting(true),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    for (const city of SilkRoadRefMgr.it.getCityRefs()) this.build(new SilkRoadCityItem(city));
    ui.imgRank.clickHandler = () => pushView(ui.imgRank, 'SilkRankDialog');
    ui.imgPrice.clickHandler = () => pushView(ui.imgPrice, 'PriceDialog');
    ui.imgShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.SilkRoadShop, ui.imgShop);
    ui.btnAuto.clickHandler = (tap) => {
      if (!OpenMgr.checkTipsOpen(eOpenRefId.SilkRoadAuto, tap)) return;
      newFeatureBadge.hide(ui.btnAuto, AUTO);
      pushView(ui.btnAuto, 'SilkRoadAutoDialog');
    };
    ui.btnBuy.clickHandler = () => SilkRoadUtil.refill();
    ui.btnExit.clickHandler = () => this.setSelecting(false);
    ui.listItem.renderHandler = (cell: { item: ItemBox }, index: number) => {
      const { itemRefId, count }: CmdSilkRoadItem = ui.listItem.array[index];
      cell.item.setData(new ItemVO(itemRefId, count));
    };
    ui.imgCamel.visible = false;
    ui.timeLine.untilMonday();
    this.setSelecting(false);
    this.showUnlockedFeatures();
    void SilkRoadProxy.re.sendSilkRoadInfo();
    void SilkRoadProxy.re.sendSilkRoadCityInfo();
  }

  private build(item: SilkRoadCityItem): void {
    const [x, y] = townGate(item.city.cityId);
    this.ui.boxCities.addChild(item).pos(x - item.width / 2, y - item.height - ROAD_GAP);
    item.clickHandler = () => void this.travel(item);
    this.cities.push(item);
  }

  private show(): void {
    const { ui } = this;
    const { re } = SilkRoadProxy;
    for (const city of this.cities) city.update();
    ui.lblCount.text = `${re.getItemCount()}`;
    ui.lblMax.text = `/${SilkRoadUtil.getTotal()}`;
    ui.listItem.array = re.getItems();
    ui.imgCamel.visible = true;
    ui.imgCamel.load();
    if (!this.isWalking) {
      ui.imgCamel.rest(re.getCurCity());
      this.say(Language.w270);
    }
  }

  private say([first = '', second = '']: readonly string[]): void {
    this.ui.lblDesc1.text = first;
    this.ui.lblDesc2.text = second;
  }

  private showEvents(): void {
    showEventMarkers(this.ui.boxEvents, SilkRoadProxy.re.getEvents());
  }

  /**
   * Updates the buttons of the stalls and of the automatic trade, which are grey until these game features are
   * unlocked.
   */
  private showUnlockedFeatures(): void {
    const { btnAuto, stalls } = this.ui;
    stalls.setData({ skin: 'shop', funcId: eOpenRefId.stall });
    const isClosed = gameHooks.functionClosed(eOpenRefId.SilkRoadAuto) !== '';
    btnAuto.gray = isClosed;
    if (isClosed) {
      this.vipMark ??= UIHelper.addVipUnlockItem(btnAuto, eOpenRefId.SilkRoadAuto);
      this.vipMark.bottom = 40;
    } else {
      this.vipMark?.destroy();
      this.vipMark = null;
    }
    newFeatureBadge.show(btnAuto, eOpenRefId.SilkRoadAuto, AUTO);
  }

  /** Turns the selection of a destination on or off. Buttons such as ranking and shop are hidden while it is on. */
  private setSelecting(on: boolean): void {
    const { ui } = this;
    ui.boxEvents.visible = ui.imgRank.visible = ui.imgPrice.visible = ui.btnBuy.visible = !on;
    ui.imgShop.visible = ui.btnAuto.visible = !on && !gameHooks.hideRecharge();
    ui.btnExit.visible = on;
  }

  private async travel(item: SilkRoadCityItem): Promise<void> {
    const { re } = SilkRoadProxy;
    const { cityId, name } = item.city;
    const here = re.getCurCity();
    // The caravan hasn't been loaded yet.
    if (here === 0) return;
    if (here === cityId) {
      pushView(item, 'ExchangeDialog');
      return;
    }
    if (SilkRoadUtil.getRoom() > 0) {
      if (!(await confirmAction(Language.w263))) return;
      await Utils.sleep(QUESTION_DELAY_MS, this.ui);
    }
    const [cost] = ItemUtils.design2itemList(SilkRoadRefMgr.it.getMoveRef(here, cityId)?.moveCost);
    if (!cost) return;
    if (cost.getBagCount() < cost.count) {
      const hasFood = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN2_ICON) > 0;
      if (!hasFood) UIHelper.showTips(cost.itemName + Language.p16);
      SilkRoadUtil.refill();
      return;
    }
    if (await confirmAction(StringUtil.format(Language.w97, name)))
      await submit(item, () => re.sendSilkRoadStart(cityId));
  }

  private async walk(from: number, to: number): Promise<void> {
    const { ui } = this;
    this.setSelecting(false);
    this.isWalking = true;
    ui.mouseEnabled = false;
    // Hide the hint about free cargo space, because the caravan is leaving the town.
    for (const { imgTips } of this.cities) imgTips.visible = false;
    this.say(Language.w269);
    await ui.imgCamel.walk(from, to);
    this.isWalking = false;
    ui.mouseEnabled = true;
    this.show();
    UIHelper.showTips(StringUtil.format(Language.w108, SilkRoadRefMgr.it.getCityRef(to)?.name ?? ''));
    ViewMgr.it.push('ExchangeDialog');
  }

  /** Shows last week's best traders, once a week. */
  private showLastWeek(): void {
    const week = `${weekStart()}`;
    if (SilkRoadProxy.re.getLastRankTips().length === 0 || CommonProxy.re.getValue(SUMMARY_WEEK_KEY) === week) return;
    void CommonProxy.re.sendPlayerAppendInfoSave(SUMMARY_WEEK_KEY, week, true);
    ViewMgr.it.push('SilkRoadPunchDialog');
  }
}
