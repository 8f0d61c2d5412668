import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { identityTag } from '#framework/enums/chat';
import { ItemColor } from '#framework/enums/colours';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { MathUtil } from '#framework/util/MathUtil';
import type { Listens, ViewClass } from '#framework/view/BaseMediator';
import { ELayerType } from '#framework/view/Layer';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { BagView } from '../../bag/view/BagView';
import { BuildingMakeMoneyDialog } from '../../building/view/BuildingMakeMoneyDialog';
import { FightUtil } from '../../fight/FightUtil';
import { FuncOpenProxy } from '../../funcOpen/FuncOpenProxy';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { identityCtrlFn } from '../../identity/badges';
import { MainHallView } from '../../mainHall/MainHallView';
import { MoneyTargetBox } from '../../makeMoney/view/MoneyTargetBox';
import { TalentProxy } from '../../talent/TalentProxy';
import { TaskProxy } from '../../task/TaskProxy';
import { MainCityRollingProxy } from '../MainCityRollingProxy';
import { MainCityTab } from '../MainCityTab';
import { CityIcons } from './CityIcons';
import { RollingCount } from './RollingCount';

/** The hall answers sooner; if it fails, the player must not stand before a locked screen. */
const LOCK_MS = 5000;
/** Nothing opens by itself while the player looks around for the first time. */
const FIRST_LOOK_MS = 2000;

/** Tabs that are refused while their function is closed. */
const FUNCTION_OF: Partial<Record<MainCityTab, number>> = {
  [MainCityTab.Talent]: eOpenRefId.talent,
  [MainCityTab.Mainline]: eOpenRefId.main,
  [MainCityTab.Investment]: eOpenRefId.investor,
  [MainCityTab.Challenge]: eOpenRefId.acquisition,
};

/** The hub: where the player stands after the login, and where every closed view returns to. */
export class MainCityView extends TabHostMediator<MainCityViewUI> {
  static override readonly NAME: string = 'MainCityView';
  private _isFirstOpenMainTaskDialog = true;
  private _oldBattlePower = 0;

  override init(): void {
    this.setViewComponent(new MainCityViewUI());
    this.fitItemsTopHeight.push(this.ui.boxTop);
  }

  override getLayerType(): ELayerType {
    return ELayerType.MainUI;
  }

  protected override getSubNameList(): readonly ViewClass[] {
    // The home and the city map have no pages yet: `changeTab` says so.
    return [MainHallView, MainHallView, MainHallView];
  }

  protected override listens(): Listens {
    const player = (): void => this.updatePlayer();
    const banner = (): void => this.updateRolling();
    return {
      ...super.listens(),
      [CmdCode.PlayerRename]: player,
      [CmdCode.PlayerBc]: player,
      [CmdCode.ChangePlayerPersonality]: player,
      [CmdCode.TalentPowerBc]: () => this.onPowerChanged(),
      [CmdCode.FuncOpenBc]: banner,
      [NotifyName.MAIN_CITY_ROLLING]: banner,
      [NotifyName.MAIN_HALL_INITED]: () => this.openInput(),
      [NotifyName.postBuildingMakeMoney]: (amount: number) => this.updateBuildingMakeMoney(amount),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.mouseEnabled = false;
    clock.once(LOCK_MS, this, this.openInput);
    this._oldBattlePower = TalentProxy.re.serverTotalPower;
    ui.viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.viewRes2.dataSource = eCURRENCY_INITIAL_TYPE.DOLLAR;
    for (const counter of [ui.viewRes, ui.viewRes2]) counter.addScript(RollingCount);
    this.lead(ui.viewHead, eOpenRefId.player);
    this.lead(ui.boxIdentity, eOpenRefId.industryLevel);
    ui.boxMakeMoneySpeed.on('click', this, () => ViewMgr.it.push(BuildingMakeMoneyDialog));
    this.lead(ui.viewMarketing, eOpenRefId.marketing);
    this.lead(ui.boxVIP, eOpenRefId.vip);
    this.showHeadBadge();
    RPMgr.setNode(ui.boxVIP, RPPathMgr.fnId(eOpenRefId.vip));
    ui.addScript(MoneyTargetBox);
    const { ED } = EventCenter;
    ED.on(NotifyName.MAIN_CITY_CHANGE_TAB, this, this.changeTab);
    ED.on(NotifyName.FIGHT_ATTR_CHANGE, this, this.updateSpeed);
    ED.on(NotifyName.FIGHT_ATTR_CHANGE_TIP, this, this.showFightAttrTip);
    ED.on(NotifyName.FUC_OPEN_NEW, this, this.updateFunctions);
    this.isGuideReady = true;
    FuncOpenProxy.re.showWaitingDialog();
    this.args.tabIndex = MainCityTab.mainShop;
    super.onInitUI();
    ui.addScript(CityIcons);
    this.updatePlayer();
    this.updatePower();
    this.updateSpeed();
    this.updateRolling();
  }

  private showHeadBadge(): void {
    const onlyNews =
      PlayerProxy.re.isNewPersonality() && !PlayerProxy.re.isNewTitle() && !identityCtrlFn.getChangeIdentityShow();
    const kind = onlyNews ? ERPIconType.NewIcon : ERPIconType.Default;
    RPMgr.setNode(this.ui.viewHead, RPPathMgr.fnId(eOpenRefId.player), kind, {
      callback(icon) {
        icon.right = 15;
        icon.y = 35;
      },
    });
  }

  private lead(node: Node, way: number): void {
    node.on('click', this, (tap) => GetWayMgr.it.pushMediatorOfId(way, undefined, tap));
  }

  private openInput(): void {
    clock.clear(this, this.openInput);
    this.ui.mouseEnabled = undefined;
  }

  // Tabs

  changeTab(tab: MainCityTab, _arg?: unknown): void {
    if (!this.isTabOpen(tab)) return;
    if (tab === MainCityTab.mainShop) {
      ViewMgr.it.popAllWithoutMainUI();
      this.showTab(tab);
    } else if (tab === MainCityTab.Bag) ViewMgr.it.push(BagView);
    else UIHelper.showTips(Language.notBuiltYet);
  }

  /** Says why not. */
  override isTabOpen(tab: MainCityTab): boolean {
    const fnId = FUNCTION_OF[tab];
    return !fnId || OpenMgr.checkTipsOpen(fnId);
  }

  protected override onTabChanged(): void {
    Global.curMainCityTab = this.selectedIndex;
    this.ui.vTabBtnComponent.refresh();
    this.ui.boxTop.visible = this.selectedIndex !== MainCityTab.Home;
    this.updateFunctions();
  }

  /** What is there only while its function is open. */
  private updateFunctions(): void {
    const { boxVIP, viewMarketing } = this.ui;
    boxVIP.visible = FuncOpenProxy.re.isOpen(eOpenRefId.vip) && !gameHooks.hideRecharge();
    viewMarketing.visible =
      this.selectedIndex === MainCityTab.mainShop && !gameHooks.functionClosed(eOpenRefId.marketing);
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    const page = this.getCurMediator();
    if (page instanceof MainHallView) {
      if (on) page.selectCurrentTab();
      else page.unSelectCurrentTab();
    }
    if (!on) return;
    clock.once(this._isFirstOpenMainTaskDialog ? FIRST_LOOK_MS : 1, this, this.offerMainReward);
    this._isFirstOpenMainTaskDialog = false;
  }

  /** Whoever comes back from a finished main task is handed its reward. */
  private offerMainReward(): void {
    if (ViewMgr.it.getTop() === this) TaskProxy.re.autoOpenCanRewardMainTaskDialog();
  }

  // The player and her money

  private updatePlayer(): void {
    const { ui } = this;
    const { player } = GlobalData;
    ui.txtName.text = player.nickname;
    ui.viewHead.setData(player.personality);
    ui.txtVip.text = `V${player.vipLevel}`;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(player.identityRefId);
    if (!identity) return;
    const [picture, outline] = identityTag(player.identityRefId);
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
    const change = TalentProxy.re.serverTotalPower - this._oldBattlePower;
    this._oldBattlePower += change;
    this.updatePower();
    if (change === 0) return;
    const [sign, colour] = change > 0 ? ['+', ItemColor[2]!] : ['-', '#f04b4b'];
    const text = HtmlTextUtil.color(`${sign}${MathUtil.brief(Math.abs(change))}`, colour);
    UIHelper.showMoneyTips(`${Language.p411}${text}`);
  }

  private updateSpeed(): void {
    const profit = FightUtil.getBuildingTotalDollarProfit();
    this.ui.txtMakeMoneySpeed.text = `${Language.everyMinute} +${MathUtil.brief(profit)}`;
  }

  private showFightAttrTip(before: number, after: number): void {
    const change = after - before;
    if (change > 0) UIHelper.showMoneyTips(`${Language.everyMinute} +${MathUtil.brief(change)}`);
  }

  /** Between two messages of the server the player's money goes on with what the shops make. */
  private updateBuildingMakeMoney(amount: number): void {
    ItemProxy.re.setItemNum(eCURRENCY_INITIAL_TYPE.DOLLAR, amount);
  }

  private updateRolling(): void {
    this.ui.uiRolling.setRollingData = MainCityRollingProxy.re.rollingList;
  }

  /** Where the icon of a newly opened function flies to. */
  funcPoint(fnId: number): XY | null {
    const bar = this.ui.vTabBtnComponent;
    const targets: Readonly<Record<number, Node>> = {
      [eOpenRefId.talent]: bar.imgHuoBan,
      [eOpenRefId.main]: bar.imgJuQing,
    };
    const target = targets[fnId] ?? this.ui.addScript(CityIcons).iconOf(fnId);
    return target ? target.localToGlobal({ x: target.width / 2, y: target.height / 2 }) : null;
  }

  /** Items fly into the bag there. */
  getBagItem(): Node {
    return this.ui.vTabBtnComponent.btnBag;
  }
}
