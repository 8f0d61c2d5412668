/*
 * Runs the player's own farm: taps become requests, and server messages redraw the plots. The
 * selected plot's number is kept in `FarmProxy.re.select`, which the plot controls read too, so
 * `selectPlot` changes it and then redraws both the field and the item list. What the list offers
 * depends on the selected plot, and tapping an item sows or fertilizes there. Because plants ripen
 * by time alone, a timer rechecks the selection every second.
 */
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import type { Node } from '#engine/Node';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId } from '#framework/enums/shops';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { FarmViewUI } from '#ui/farm/FarmView';
import { FarmProxy } from '../FarmProxy';
import { FarmFoodRefMgr, FarmSeedRefMgr, FarmUnlockRefMgr } from '../FarmRefs';
import { type FarmLandVO, isGrowing, isRipe } from '../FarmRules';
import { unlockPlot } from './unlockPlot';

const { FarmAuto, farmActivity, manor } = eOpenRefId;
/** X positions of the arrow between the item list and the active button, for planting or for fertilizing. */
const [UNDER_PLANT, UNDER_FERTILIZE] = [250, 400];
/**
 * Passed to both `show` and `hide` of `newFeatureBadge`, so the two calls have to keep using the
 * same value.
 */
const TIP = 'Farm';

/**
 * A plot without a plant has the seed id 0. A locked plot has no `FarmLandVO` at all, so it never
 * gets here.
 */
const isEmpty = ({ seedRefId }: FarmLandVO): boolean => seedRefId === 0;

/** The player's own farm, for planting, fertilizing and harvesting. */
export class FarmView extends view(FarmViewUI, eOpenRefId.farm) {
  protected override listens(): EventHandlers {
    const { FarmInfo, FarmUnlockIndex, FarmHarvest, FarmPlantTree, FarmUseFood } = CmdCode;
    const { FuncOpenBc, ItemBc, ItemTarget, PlayerBc } = CmdCode;
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE } = DynamicActivityNames;
    return {
      ...onAny([FarmInfo, FarmHarvest, FarmPlantTree], () => this.selectPlot(0)),
      // The player's level may have risen, which can unlock the next plot.
      [PlayerBc]: this.showField,
      // Clears the selection and redraws first, so the effect plays on a plot that is already
      // shown as unlocked. Without a plot in the answer there is no effect.
      [FarmUnlockIndex]: ({ farmland }) => {
        this.selectPlot(0);
        if (farmland) this.celebrate(farmland.index);
      },
      // Keeps the plot selected while its plant is still growing, so that the player can fertilize
      // again at once. If the fertilizer has finished the plant, the selection is cleared.
      [FarmUseFood]: () => this.selectPlot(this.growing ? FarmProxy.re.select : 0),
      ...onAny([ItemBc, ItemTarget, FuncOpenBc], this.updateSelect),
      ...onAny([ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE], this.showActivity),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = FarmProxy;
    for (const [index, block] of ui.field.blocks) {
      block.on('click', this, () => this.tapPlot(index, block));
      block.boxReward.clickHandler = () => {
        // Lock the whole field during the request, not only this plot, so that only one harvest request runs at a time.
        void submit(ui.field, () => {
          // The axe starts as the request goes out and doesn't wait for the answer.
          block.cut();
          return re.cmdFarmHarvestReqMsg(false, index);
        });
      };
    }
    // Both buttons share one method and differ in which plots they accept and which hint they
    // show.
    ui.imgPlant.clickHandler = () => this.toggleFirstPlot(isEmpty, Language.p376);
    ui.imgFertilize.clickHandler = () =>
      this.toggleFirstPlot((land) => isGrowing(land, TimerUtils.serverTime), Language.p377);
    ui.imgOnceReward.clickHandler = () => this.harvestAll();
    ui.listItem.tapHandler = (item: ItemVO, cell: Node) => this.applyItem(item, cell);
    ui.btnStorage.clickHandler = () => pushView(ui.btnStorage, 'FarmStorageView');
    ui.btnShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.FarmShop, ui.btnShop);
    ui.btnHome.clickHandler = (tap) => void GetWayMgr.it.pushMediatorOfId(manor, undefined, tap);
    ui.btnFarmActivity.clickHandler = () => pushView(ui.btnFarmActivity, 'FarmActivityView');
    if (gameHooks.functionClosed(FarmAuto)) UIHelper.addVipUnlockItem(ui.boxUnlock, FarmAuto);
    RPMgr.setNode(ui.btnShop, re.getShopRPPath());
    RPMgr.setNode(ui.imgPlant, re.getPlantRPPath());
    RPMgr.setNode(ui.imgOnceReward, re.getRewardRPPath());
    ui.btnHome.visible = OpenMgr.checkOpenId(manor);
    ui.btnShop.visible = !gameHooks.hideRecharge();
    // No message arrives when a plant ripens, so the view has to look for itself.
    ui.timerLoop(Second, () => this.refreshRipeness());
    DisplayUtils.playAni('ani/firstCharge/firstRecharge.ani', ui.boxLight, true);
    this.showActivity();
    // The selection is stored in the proxy and may be left over from an earlier opening. Clearing
    // it also draws the plots known so far; the answer to the farm request below then draws them
    // again through `listens`.
    this.selectPlot(0);
    void re.cmdFarmInfoReqMsg(GlobalData.player.playerId);
    void ShopProxy.re.requestShopInfo(eShopId.FarmShop);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { btnHome, field, listItem } = this.ui;
    this.setGuideUI(CGuideUid.uid114, field.v1);
    // The cells are passed as functions, to be looked up later, because the list gets its rows
    // only once a plot is selected. Which item a cell holds depends on the row order of the table
    // shown.
    this.setGuideUI(CGuideUid.uid115, () => listItem.getCell(3));
    this.setGuideUI(CGuideUid.uid116, () => listItem.getCell(0));
    this.setGuideUI(CGuideUid.uid117, btnHome);
    this.setGuideUI(CGuideUid.uid145, field.v1.boxReward);
  }

  /**
   * The selected plot, or undefined if nothing is selected.
   */
  private get land(): FarmLandVO | undefined {
    return FarmProxy.re.farmLands.get(FarmProxy.re.select);
  }
  /**
   * Compares with the server time on each read, so the result can change from true to false
   * without any message.
   */
  private get growing(): boolean {
    return !!this.land && isGrowing(this.land, TimerUtils.serverTime);
  }

  /**
   * A plot missing from `farmLands` is locked, so the tap leads to unlocking. Tapping the selected
   * plot again changes nothing, and a ripe plot can't be selected, since it is harvested through
   * its own `boxReward` button.
   */
  private tapPlot(index: number, block: Node): void {
    const land = FarmProxy.re.farmLands.get(index);
    if (!land) void unlockPlot(block, index);
    else if (index !== FarmProxy.re.select && !isRipe(land, TimerUtils.serverTime)) this.selectPlot(index);
  }

  /** Selects a plot; 0 clears the selection. */
  private selectPlot(index: number): void {
    FarmProxy.re.select = index;
    this.showField();
    this.updateSelect();
  }

  /**
   * Redraws all plots, because the selection mark, the next plot to unlock and the plants can each
   * change on a different plot.
   */
  private showField(): void {
    this.ui.field.show(FarmProxy.re.farmLands);
  }

  /**
   * Called every second. Clears the selection when the selected plant has become ripe, since ripe plants can't be
   * fertilized.
   */
  private refreshRipeness(): void {
    if (this.land && isRipe(this.land, TimerUtils.serverTime)) this.selectPlot(0);
    this.showHarvest();
  }

  /** Selects or deselects a plot that `isOne` accepts. If the farm has no such plot, shows the hint `none`. */
  private toggleFirstPlot(isOne: (land: FarmLandVO) => boolean, none: string): void {
    // Sorts a copy by plot number, so the lowest matching plot is chosen whatever the order of
    // `all`.
    const first = [...FarmProxy.re.farmLands.all].sort((a, b) => a.index - b.index).find(isOne);
    // A second tap on the same button deselects. With empty plots 2 and 4, the first tap on the
    // plant button selects plot 2 and the next one clears the selection; it doesn't move on to
    // plot 4.
    if (this.land && isOne(this.land)) this.selectPlot(0);
    else if (first) this.selectPlot(first.index);
    else gameHooks.showTips(none);
  }

  /** Updates the item list: seeds if the selected plot is empty, fertilizers if its plant is growing. */
  private updateSelect(): void {
    const { boxSelect, imgFertilize, imgMarker, imgPlant, listItem } = this.ui;
    const { growing, land } = this;
    const sowing = !!land && isEmpty(land);
    imgPlant.skin = `ui/farm/zy_nc_07${sowing ? '_1' : ''}.png`;
    imgFertilize.skin = `ui/farm/zy_nc_08${growing ? '_1' : ''}.png`;
    this.showHarvest();
    boxSelect.visible = sowing || growing;
    // The list keeps its old rows while the box is hidden. They are replaced before it is used
    // again, since each selection runs this method.
    if (!boxSelect.visible) return;
    imgMarker.x = sowing ? UNDER_PLANT : UNDER_FERTILIZE;
    const rows = sowing ? FarmSeedRefMgr.it.getRefs() : FarmFoodRefMgr.it.getRefs();
    // Includes items the player has none of, with a count of 0. Tapping one of these leads to the
    // shop.
    listItem.array = rows.map(({ refId }) => new ItemVO(refId, ItemProxy.re.getCount(refId)));
  }

  /**
   * Called every second and on each change of the selection. Without `canOnceReward` the button is
   * gray and its new-feature icon is switched off.
   */
  private showHarvest(): void {
    const { imgOnceReward } = this.ui;
    const { canOnceReward } = FarmUnlockRefMgr.it;
    imgOnceReward.visible = !gameHooks.hideRecharge();
    // The click handler stays attached while the button is gray, so `harvestAll` checks `FarmAuto`
    // itself.
    imgOnceReward.gray = !canOnceReward || !OpenMgr.checkOpenId(FarmAuto);
    if (canOnceReward) newFeatureBadge.show(imgOnceReward, FarmAuto, TIP);
    else RPMgr.setIcon(false, imgOnceReward, ERPIconType.NewIcon);
  }

  /**
   * Uses an item on the selected plot. The ripe case is ruled out first, so a plot that isn't
   * growing must be empty, and the item is then a seed.
   */
  private applyItem({ count, itemRefId }: ItemVO, cell: Node): void {
    const { growing, land } = this;
    // A plant can ripen between two runs of the one-second timer, while the list still offers
    // fertilizers.
    if (!land || isRipe(land, TimerUtils.serverTime)) return;
    const { re } = FarmProxy;
    // The count was stored when the list was built; `updateSelect` rebuilds the list on item
    // messages to keep it current.
    if (count <= 0) {
      gameHooks.showTips((growing ? Language.p372 : Language.p371) + Language.p16);
      ShopProxy.re.openShopViewById(eShopId.FarmShop, cell);
    } else if (growing) void submit(cell, () => re.cmdFarmUseFoodReqMsg(land.index, itemRefId));
    else void submit(cell, () => re.cmdFarmPlantTreeReqMsg(land.index, itemRefId));
  }

  /**
   * Harvests all ripe plots with one request. If none is ripe, it shows a hint and sends nothing,
   * but the selection is cleared either way.
   */
  private harvestAll(): void {
    const { imgOnceReward } = this.ui;
    if (!OpenMgr.checkTipsOpen(FarmAuto)) return;
    this.selectPlot(0);
    if (FarmProxy.re.farmLands.all.some((land) => isRipe(land, TimerUtils.serverTime))) {
      // With `true` the request covers all ripe plots and the handler ignores the plot number, so
      // 0 only fills the place.
      void submit(imgOnceReward, () => FarmProxy.re.cmdFarmHarvestReqMsg(true, 0));
      newFeatureBadge.hide(imgOnceReward, TIP);
    } else gameHooks.showTips(Language.p375);
  }

  /**
   * Plays two animations at the middle of the newly unlocked plot. Does nothing if the scene has
   * no control for that number.
   */
  private celebrate(unlocked: number): void {
    const block = this.ui.field.blocks.find(([index]) => index === unlocked)?.[1];
    if (!block) return;
    for (const name of ['jiesuo_1', 'jiesuo_2(add)']) {
      const middle = { x: block.width / 2, y: block.height / 2 };
      EffectHelper.playSpine(EffectParams.create('farm/nc_jiesuo', middle).setName(name), block);
    }
  }

  /**
   * Shows the first contest found, or hides the button if there is none. Runs at opening and again
   * whenever activities are added, changed or removed.
   */
  private showActivity(): void {
    const { btnFarmActivity, imgFarmActivity, lbFarmActivity, lbFarmTime } = this.ui;
    const [activity] = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.farmActivity);
    btnFarmActivity.visible = !!activity;
    if (!activity) return;
    lbFarmActivity.text = activity.activityName;
    const show = (left: number): void => {
      lbFarmTime.text = TimerUtils.leftTime(left);
      imgFarmActivity.visible = left <= TimerUtils.oneDayMilliseconds;
      // The farm contest's badge belongs to an icon in the main city. Copy its state to the contest's button here.
      RPMgr.setIcon(RPMgr.isShow(RPPathMgr.prePath(farmActivity)), btnFarmActivity);
    };
    // The end of the countdown hides the button by itself, without waiting for a message that the
    // activity was removed.
    countdown(btnFarmActivity, activity.closeTime, show, () => {
      btnFarmActivity.visible = false;
    });
  }
}
