import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { getChangeIdentityShow } from '#features/account/identity/badges';
import { SevenSignHint } from '#features/activities/sevenDaySign/view/SevenSignHint';
import { LimitGiftButton } from '#features/packs/limitGift/view/LimitGiftButton';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { enterBargain } from '#features/story/bargain/ways';
import { openStory } from '#features/story/mainline/ways';
import { ForeshowButton } from '#features/town/foreshow/view/ForeshowButton';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { GuideNewProxy } from '#features/town/guide/GuideNewProxy';
import { HomeView } from '#features/town/home/view/HomeView';
import { MainHallView } from '#features/town/mainHall/view/MainHallView';
import { MoneyTargetBox } from '#features/town/makeMoney/view/MoneyTargetBox';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { enterInvestment } from '#features/trade/investment/ways';
import { GameConfig } from '#framework/config/GameConfig';
import { Second } from '#framework/constants';
import { identityTagStyle } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { MathUtil } from '#framework/util/MathUtil';
import type { ViewClass } from '#framework/view/BaseMediator';
import { ELayerType } from '#framework/view/Layer';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { Localization } from '#platform/edition/Localization';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { MainCityRollingProxy } from '../MainCityRollingProxy';
import { MainCityTab } from '../MainCityTab';
import { CityIcons } from './CityIcons';
import type { MainCityPage } from './MainCityPage';
import { MainShopView } from './MainShopView';

/** Maximum time in milliseconds for which the main city ignores taps after opening, while `MainHallView` loads. */
const LOCK_MS = 5000;
/** Delay after login before a main task's reward is offered, so that the player can look around first. */
const FIRST_LOOK_MS = 2000;

/** Pictures from the atlases that all other views share. Loading such a picture loads its whole atlas. */
const SHARED_ATLAS_PICTURES = ['ui/kit/awning.png', 'ui/kit/icon/star.png'];
/** Outside the class, so that the callback waiting in `whenOnStreet` doesn't keep a closed view in memory. */
const preloadSharedAtlases = () => preloadPictures(SHARED_ATLAS_PICTURES);

/** Ids of the game features that must be unlocked before the player can open a tab. */
const FEATURE_OF_TAB: Partial<Record<MainCityTab, number>> = {
  [MainCityTab.Talent]: eOpenRefId.talent,
  [MainCityTab.Mainline]: eOpenRefId.main,
  [MainCityTab.Investment]: eOpenRefId.investor,
  [MainCityTab.Challenge]: eOpenRefId.acquisition,
};

/**
 * Position of the column with banner and offers: between two shops on the street, and away from the buildings on the
 * city map.
 */
const COLUMN_POSITION = { street: { x: 297, centerY: 3, scale: 1 }, city: { x: 6, centerY: 78, scale: 0.76 } } as const;

const PAGE_TABS: readonly MainCityTab[] = [MainCityTab.Home, MainCityTab.mainShop, MainCityTab.Building];

/** Main view of the game. It opens after login and stays below all other views. */
export class MainCityView extends view(MainCityViewUI, 0, TabHostMediator) {
  private _isFirstOpenMainTaskDialog = true;
  private _oldBattlePower = 0;

  override getLayerType(): ELayerType {
    return ELayerType.MainUI;
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return [HomeView, MainHallView, MainShopView];
  }

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.PlayerRename, CmdCode.PlayerBc, CmdCode.ChangePlayerPersonality], this.updatePlayer),
      ...onAny([CmdCode.NewPlayerPersonalityBc, CmdCode.ClickNewPlayerPersonality], this.showHeadBadge),
      ...onAny([CmdCode.FuncOpenBc, CmdCode.FuncCloseBc, NotifyName.MAIN_CITY_ROLLING], this.updateRolling),
      [CmdCode.TalentPowerBc]: this.onPowerChanged,
      [NotifyName.MAIN_HALL_INITED]: this.enableInput,
      [NotifyName.postBuildingMakeMoney]: this.updateBuildingMakeMoney,
      [NotifyName.MAIN_CITY_CHANGE_TAB]: this.changeTab,
      ...onAny([NotifyName.FIGHT_ATTR_CHANGE, NotifyName.IndustryFlowerEnd], this.updateSpeed),
      [NotifyName.FIGHT_ATTR_CHANGE_TIP]: this.showFightAttrTip,
      ...onAny([NotifyName.FUC_OPEN_NEW, CmdCode.FuncCloseBc], this.updateFeatureControls),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.mouseEnabled = false;
    clock.once(LOCK_MS, this, this.enableInput);
    this._oldBattlePower = TalentProxy.re.serverTotalPower;
    ui.viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.viewRes2.dataSource = eCURRENCY_INITIAL_TYPE.DOLLAR;
    this.openOnClick(ui.viewHead, eOpenRefId.player);
    this.openOnClick(ui.boxIdentity, eOpenRefId.industryLevel);
    ui.boxMakeMoneySpeed.on('click', this, () => ViewMgr.it.push('BuildingMakeMoneyDialog'));
    this.openOnClick(ui.viewMarketing, eOpenRefId.marketing);
    this.openOnClick(ui.boxVIP, eOpenRefId.vip);
    ui.boxKefu.on('click', this, () => pushView(ui.boxKefu, 'KefuMediator'));
    Localization.showMainCityKefu(ui.boxKefu);
    // Show a button for the testers' tools in test versions, because phones have no key that opens them.
    ui.btnGm.visible = GameConfig.websiteType.startsWith('external_test');
    ui.btnGm.clickHandler = () => pushView(ui.btnGm, 'GmView');
    RPMgr.setNode(ui.boxVIP, RPPathMgr.fnId(eOpenRefId.vip), ERPIconType.Default, {
      // Move the VIP button's badge down: the money counter covers the button's top right corner.
      callback: (icon) => Object.assign(icon, { right: 40, y: 44 }),
    });
    ui.addScript(MoneyTargetBox);
    ui.addScript(ForeshowButton);
    ui.addScript(LimitGiftButton);
    this.isGuideReady = true;
    FuncOpenProxy.re.showWaitingDialog();
    this.args.tabIndex = MainCityTab.mainShop;
    super.onInitUI();
    const { btnHome, btnMainShop, btnMainCity } = ui.vTabBtnComponent;
    // Load the tab's pictures on press, not on release. Otherwise, the tab would be empty for a moment.
    for (const [tab, button] of [btnHome, btnMainShop, btnMainCity].entries())
      button.on('mousedown', this, () => this.getSubMediator(tab)?.getAssets());
    ui.addScript(CityIcons);
    ui.addScript(SevenSignHint);
    ui.changeTip.isCalm = () => this.selectedIndex !== MainCityTab.Home && ViewMgr.it.getTop() === this;
    this.updatePlayer();
    this.updatePower();
    this.updateSpeed();
    // Preload other views' atlases when no guide is active: new players don't need these pictures at first.
    whenOnStreet(preloadSharedAtlases, 'fetchAhead');
    // Check whether the theatre has offered a role to the player.
    clock.once(Second, this, () => AppFacade.it.eventAll(NotifyName.BUILDING_STAR_OPEN_AUDITION));
  }

  override collectGuideNode(): void {
    const { vTabBtnComponent: bar, viewTask, viewHead } = this.ui;
    this.setGuideUI(CGuideUid.uid1, bar.btnHome);
    this.setGuideUI(CGuideUid.uid12, bar.btnZhuxian);
    this.setGuideUI(CGuideUid.uid28, viewTask);
    this.setGuideUI(CGuideUid.uid102, bar.btnMainShop);
    this.setGuideUI(CGuideUid.uid103, bar.btnMainCity);
    this.setGuideUI(CGuideUid.uid154, bar.btnRencai);
    this.setGuideUI(CGuideUid.uid155, viewHead);
  }

  /** Badge on the portrait: red dot for a new title or promotion, else "new" for a new avatar, frame or chat bubble. */
  private showHeadBadge(): void {
    const onlyNews = PlayerProxy.re.isNewPersonality() && !PlayerProxy.re.isNewTitle() && !getChangeIdentityShow();
    const kind = onlyNews ? ERPIconType.NewIcon : ERPIconType.Default;
    RPMgr.setNode(this.ui.viewHead, RPPathMgr.fnId(eOpenRefId.player), kind, {
      callback(icon) {
        icon.right = 15;
        icon.y = 35;
      },
    });
  }

  private openOnClick(node: Node, way: number): void {
    node.on('click', this, (tap) => GetWayMgr.it.pushMediatorOfId(way, undefined, tap));
  }

  private enableInput(): void {
    clock.clear(this, this.enableInput);
    this.ui.mouseEnabled = undefined;
  }

  changeTab(tab: MainCityTab): void {
    if (!this.isTabOpen(tab)) return;
    if (PAGE_TABS.includes(tab)) {
      ViewMgr.it.popAllWithoutMainUI();
      this.showTab(tab);
    } else if (tab === MainCityTab.Bag) ViewMgr.it.push('BagView');
    else if (tab === MainCityTab.Talent) ViewMgr.it.push('TalentInfoView');
    else if (tab === MainCityTab.Mainline) void openStory();
    else if (tab === MainCityTab.Challenge) enterBargain();
    else if (tab === MainCityTab.Investment) enterInvestment();
  }

  /** Whether the tab's game feature is unlocked. If it is locked, shows the reason. */
  override isTabOpen(tab: MainCityTab): boolean {
    const fnId = FEATURE_OF_TAB[tab];
    return !fnId || OpenMgr.checkTipsOpen(fnId);
  }

  protected override onTabChanged(): void {
    Global.curMainCityTab = this.selectedIndex;
    const { vTabBtnComponent, boxTop, boxIcons, boxPavement } = this.ui;
    vTabBtnComponent.refresh();
    // Hide the controls of the main city on the home tab.
    for (const part of [boxTop, boxIcons, boxPavement]) part.visible = this.selectedIndex !== MainCityTab.Home;
    const { scale, ...place } =
      this.selectedIndex === MainCityTab.Building ? COLUMN_POSITION.city : COLUMN_POSITION.street;
    Object.assign(boxPavement.scale(scale), place);
    this.ui.addScript(CityIcons).leave();
    this.ui.addScript(MoneyTargetBox).refresh();
    this.ui.changeTip.resume();
    this.updateRolling();
    this.updateFeatureControls();
  }

  /** Shows the controls of some game features only while these features are unlocked. */
  private updateFeatureControls(): void {
    const { boxVIP, viewMarketing, boxChatPreview, boxIcons } = this.ui;
    boxChatPreview.visible = this.selectedIndex !== MainCityTab.Home && FuncOpenProxy.re.isOpen(eOpenRefId.chat);
    // Move the icons up to make space for the chat preview.
    boxIcons.bottom = boxChatPreview.visible ? boxChatPreview.height : 0;
    boxVIP.visible = FuncOpenProxy.re.isOpen(eOpenRefId.vip) && !gameHooks.hideRecharge();
    viewMarketing.visible =
      this.selectedIndex === MainCityTab.mainShop && !gameHooks.functionClosed(eOpenRefId.marketing);
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    const page = this.getCurMediator() as MainCityPage<any> | undefined;
    if (on) page?.selectCurrentTab();
    else page?.unSelectCurrentTab();
    if (!on) return;
    this.ui.changeTip.resume();
    // Don't offer a reward after the view of an investment project has closed: the offer would cover dialogs about the
    // project.
    if (Global.lastCloseMediatorName === 'InvestmentStepMainMediator') return;
    clock.once(this._isFirstOpenMainTaskDialog ? FIRST_LOOK_MS : 1, this, this.offerMainReward);
    this._isFirstOpenMainTaskDialog = false;
  }

  /** Offers the reward of a finished main task when the player returns to the city, unless another dialog opens. */
  private async offerMainReward(): Promise<void> {
    // Let dialogs that open in this frame go first. If one of them is open afterwards, don't offer the reward now.
    await null;
    await ViewMgr.it.idle();
    const isOfGuide = Number(GuideNewProxy.re.topInfo().isMainTaskDialog) === 1;
    if (ViewMgr.it.getTop() === this && !isOfGuide) TaskProxy.re.autoOpenCanRewardMainTaskDialog();
  }

  private updatePlayer(): void {
    const { ui } = this;
    const { player } = GlobalData;
    this.showHeadBadge();
    ui.txtName.text = player.nickname;
    ui.viewHead.setData(player.personality);
    ui.txtVip.text = `V${player.vipLevel}`;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(player.identityRefId);
    if (!identity) return;
    const [picture, outline] = identityTagStyle(player.identityRefId);
    ui.imgIdentity.skin = picture;
    ui.txtIdentityName.text = identity.name;
    ui.txtIdentityName.strokeColor = outline;
  }

  private updatePower(): void {
    const { boxPower, txtPower } = this.ui;
    const power = TalentProxy.re.serverTotalPower;
    boxPower.visible = power > 0;
    txtPower.text = `${Language.p411}${MathUtil.brief(power)}`;
  }

  private onPowerChanged(): void {
    const before = this._oldBattlePower;
    this._oldBattlePower = TalentProxy.re.serverTotalPower;
    this.updatePower();
    UIHelper.showMoneyTips(Language.p411, before, this._oldBattlePower);
  }

  private updateSpeed(): void {
    const profit = FightUtil.getBuildingTotalDollarProfit();
    this.ui.txtMakeMoneySpeed.text = `${Language.everyMinute} +${MathUtil.brief(profit)}`;
  }

  private showFightAttrTip([before, after]: readonly [number, number]): void {
    if (after > before) UIHelper.showMoneyTips(`${Language.everyMinute} `, before, after);
  }

  /** Adds a shop's income (`amount`) to the displayed money, until the server sends the exact sum. */
  private updateBuildingMakeMoney(amount: number): void {
    ItemProxy.re.setItemNum(eCURRENCY_INITIAL_TYPE.DOLLAR, amount);
  }

  /** Shows the banner only on the street. On the city map it would cover a building. */
  private updateRolling(): void {
    const isStreet = this.selectedIndex === MainCityTab.mainShop;
    this.ui.uiRolling.setRollingData = MainCityRollingProxy.re.rollingList.filter(({ isOpen }) => isStreet && isOpen);
  }

  /** Position on the screen to which the icon of a newly unlocked game feature flies. */
  funcPoint(fnId: number): XY | null {
    const bar = this.ui.vTabBtnComponent;
    const targets: Readonly<Record<number, Node>> = {
      [eOpenRefId.leaf]: bar.btnHome,
      [eOpenRefId.talent]: bar.imgHuoBan,
      [eOpenRefId.main]: bar.imgJuQing,
      [eOpenRefId.industryLevel]: this.ui.boxIdentity,
    };
    const target = targets[fnId] ?? this.ui.addScript(CityIcons).doorOf(fnId);
    return target ? target.centre() : null;
  }

  /** Bag button in the tab bar. Received items fly to this button. */
  getBagItem(): Node {
    return this.ui.vTabBtnComponent.btnBag;
  }
}
