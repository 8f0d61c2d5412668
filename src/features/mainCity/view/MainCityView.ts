import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import type { List } from '#engine/ui/List';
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
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { BagView } from '../../bag/view/BagView';
import { BuildingMakeMoneyDialog } from '../../building/view/BuildingMakeMoneyDialog';
import { FightUtil } from '../../fight/FightUtil';
import { FuncOpenProxy } from '../../funcOpen/FuncOpenProxy';
import { MainHallView } from '../../mainHall/MainHallView';
import { MoneyTargetBox } from '../../makeMoney/view/MoneyTargetBox';
import { TaskProxy } from '../../task/TaskProxy';
import { EIconPlace, getIconRPPath, gridSize, type IconEntry, iconsByPlace } from '../icons';
import { MainCityTab } from '../MainCityTab';

const ICON = 112;
const ICON_GAP = 10;
/** The hall answers sooner; if it fails, the player must not stand before a locked screen. */
const LOCK_MS = 5000;
/** Nothing opens by itself while the player looks around for the first time. */
const FIRST_LOOK_MS = 2000;

/** The hub: where the player stands after the login, and where every closed view returns to. */
export class MainCityView extends TabHostMediator<MainCityViewUI> {
  static override readonly NAME: string = 'MainCityView';
  private wasSeen = false;

  override init(): void {
    this.setViewComponent(new MainCityViewUI());
    this.fitItemsTopHeight.push(this.ui.boxTop);
  }

  protected override getSubNameList(): readonly ViewClass[] {
    // The home and the city map have no pages yet: `changeTab` says so.
    return [MainHallView, MainHallView, MainHallView];
  }

  protected override listens(): Listens {
    const icons = (): void => this.updateIcon();
    const player = (): void => this.updatePlayer();
    return {
      ...super.listens(),
      [CmdCode.PlayerRename]: player,
      [CmdCode.PlayerBc]: player,
      [CmdCode.ChangePlayerPersonality]: player,
      [CmdCode.TaskInfoList]: icons,
      [CmdCode.TaskReward]: icons,
      [CmdCode.TaskInfoVobc]: icons,
      [CmdCode.FuncOpenBc]: icons,
      [NotifyName.MAIN_HALL_INITED]: () => this.openInput(),
      [NotifyName.postBuildingMakeMoney]: (amount: number) => this.updateBuildingMakeMoney(amount),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.mouseEnabled = false;
    clock.once(LOCK_MS, this, this.openInput);
    this.args.tabIndex = MainCityTab.mainShop;
    super.onInitUI();
    ui.viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.viewRes2.dataSource = eCURRENCY_INITIAL_TYPE.DOLLAR;
    ui.rightArrow.initRightArrow();
    ui.rightArrow.on('click', this, this.onRightArrow);
    this.lead(ui.viewHead, eOpenRefId.player);
    this.lead(ui.boxIdentity, eOpenRefId.industryLevel);
    ui.boxMakeMoneySpeed.on('click', this, () => ViewMgr.it.push(BuildingMakeMoneyDialog));
    ui.addScript(MoneyTargetBox);
    ui.boxVIP.visible = !gameHooks.hideRecharge();
    this.bindEvents();
    RPMgr.setNode(ui.viewHead, RPPathMgr.fnId(eOpenRefId.player));
    this.isGuideReady = true;
    this.updatePlayer();
    this.updateIcon();
    this.updateSpeed();
    FuncOpenProxy.re.showWaitingDialog();
  }

  private bindEvents(): void {
    const { ED } = EventCenter;
    for (const name of [NotifyName.MAIN_CITY_UPDATE_ICON, NotifyName.FUC_OPEN_NEW]) ED.on(name, this, this.updateIcon);
    ED.on(NotifyName.MAIN_CITY_CHANGE_TAB, this, this.changeTab);
    ED.on(NotifyName.FIGHT_ATTR_CHANGE, this, this.updateSpeed);
    ED.on(NotifyName.FIGHT_ATTR_CHANGE_TIP, this, this.showFightAttrTip);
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
    switch (tab) {
      case MainCityTab.mainShop:
        ViewMgr.it.popAllWithoutMainUI();
        this.showTab(tab);
        return;
      case MainCityTab.Bag:
        ViewMgr.it.push(BagView);
        return;
      default:
        this.refuse(tab);
    }
  }

  /** A function that is closed says why; one that isn't there yet says that. */
  private refuse(tab: MainCityTab): void {
    const functions: Partial<Record<MainCityTab, number>> = {
      [MainCityTab.Home]: eOpenRefId.leaf,
      [MainCityTab.Talent]: eOpenRefId.talent,
      [MainCityTab.Mainline]: eOpenRefId.main,
      [MainCityTab.Investment]: eOpenRefId.investor,
      [MainCityTab.Challenge]: eOpenRefId.acquisition,
    };
    const fnId = functions[tab];
    UIHelper.showTips((fnId && gameHooks.functionClosed(fnId)) || Language.notBuiltYet);
  }

  protected override onTabChanged(): void {
    Global.curMainCityTab = this.selectedIndex;
    this.ui.vTabBtnComponent.refresh();
    this.ui.boxTop.visible = this.selectedIndex !== MainCityTab.Home;
  }

  override setVisible(on: boolean): void {
    super.setVisible(on);
    this.getCurMediator()?.setVisible(on);
    if (!on) return;
    clock.once(this.wasSeen ? 1 : FIRST_LOOK_MS, this, this.offerMainReward);
    this.wasSeen = true;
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
    if (identity) ui.txtIdentityName.text = identity.name;
  }

  private updateSpeed(): void {
    const profit = FightUtil.getBuildingTotalDollarProfit();
    this.ui.txtMakeMoneySpeed.text = `${Language.everyMinute} +${MathUtil.brief(profit)}`;
  }

  private showFightAttrTip(before: number, after: number): void {
    const change = after - before;
    if (change > 0) UIHelper.showMoneyTips(`${Language.everyMinute} +${MathUtil.brief(change)}`);
  }

  /** Between two messages of the server the counter goes on with what the shops make. */
  private updateBuildingMakeMoney(amount: number): void {
    ItemProxy.re.setItemNum(eCURRENCY_INITIAL_TYPE.DOLLAR, amount);
    this.ui.viewRes2.dataSource = eCURRENCY_INITIAL_TYPE.DOLLAR;
  }

  // Icons

  updateIcon(): void {
    const { ui } = this;
    for (const list of [ui.listRight, ui.listLeft, ui.listLeftFunc, ui.listRightFunc]) {
      for (const { row } of list.array as IconEntry[]) RPMgr.removeNode(getIconRPPath(row.refId), false);
    }
    const places = iconsByPlace(
      FunctionOpenRefMgr.it.getFunctionOpenRefList(),
      (row) => gameHooks.functionClosed(row.refId) === '' && !(row.wxGameHide && gameHooks.hideRecharge()),
      () => [],
    );
    this.fill(ui.listRight, places[EIconPlace.right]);
    this.fill(ui.listLeft, places[EIconPlace.left]);
    this.fill(ui.listLeftFunc, places[EIconPlace.leftColumn]);
    this.fill(ui.listRightFunc, places[EIconPlace.rightColumn]);
    ui.panelLeft.size(ui.listLeft.width, ui.listLeft.height);
    ui.listLeftFunc.visible = Global.curMainCityTab === MainCityTab.Building;
    ui.rightArrow.visible = places[EIconPlace.rightColumn].length > 0;
  }

  private fill(list: List, entries: readonly IconEntry[]): void {
    const [width, height] = gridSize(Math.max(1, entries.length), list.repeatX || 1, ICON, list.spaceX, ICON_GAP);
    list.size(width, height);
    list.array = entries;
  }

  private onRightArrow(): void {
    const { rightArrow, listRightFunc } = this.ui;
    rightArrow.fold = !rightArrow.fold;
    listRightFunc.visible = !listRightFunc.visible;
  }

  /** Where the icon of a newly opened function flies to. */
  funcPoint(fnId: number): XY | null {
    const bar = this.ui.vTabBtnComponent;
    const targets: Readonly<Record<number, Node>> = {
      [eOpenRefId.talent]: bar.imgHuoBan,
      [eOpenRefId.main]: bar.imgJuQing,
    };
    const target = targets[fnId] ?? this.iconOf(fnId);
    return target ? target.localToGlobal({ x: target.width / 2, y: target.height / 2 }) : null;
  }

  private iconOf(fnId: number): Node | null {
    for (const list of [this.ui.listRight, this.ui.listLeft]) {
      const index = (list.array as IconEntry[]).findIndex(({ row }) => row.refId === fnId);
      if (index >= 0) return list.getCell(index);
    }
    return null;
  }

  /** Items fly into the bag there. */
  getBagItem(): Node {
    return this.ui.vTabBtnComponent.btnBag;
  }
}
