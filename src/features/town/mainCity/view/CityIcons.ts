import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import type { List } from '#engine/ui/List';
import { GOES_WITH } from '#features/activities/activity/activityOfFunction';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { Day, Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SMediator } from '#framework/view/SMediator';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { activitiesOf, EIconPlace, getIconRPPath, gridSize, type IconEntry, iconsByPlace } from '../icons';
import { MainCityIconCustomChecker } from '../MainCityIconCustomChecker';
import { MainCityTab } from '../MainCityTab';

const LEFT_ICON = 112;
const COLUMN_ROWS = 4;
/** More than so many wait behind their arrow from the start: it is a street of shops, not of icons. */
const MOST_AT_FIRST = 6;
/** Of icons that were fetched. Further rows are reached by scrolling. */
const ROWS = 4;
const MOST_COLUMNS = 5;
/** At the lower edge, for the bars that lie over it. */
const FOOT = 250;
/** The left icons make way for the street by themselves. */
const FOLD_MS = 5000;
const PANEL_X = 16;
/** Around the arrows. */
const GAP = 8;
const RIGHT_COLUMN = 118;
const FADE_MS = 300;

/** The icons around the main city, and the arrows that fold them away. */
export class CityIcons extends SMediator {
  static override readonly NAME: string = 'CityIcons';
  private isFold = false;
  private foldTime = 0;

  private get ui(): MainCityViewUI {
    return this.view as MainCityViewUI;
  }

  protected override listens(): EventHandlers {
    const { TaskInfoList, TaskReward, TaskInfoVobc, SevenDaySign, RedPointChangeBc, FuncCloseBc } = CmdCode;
    const { FiveGodsDirectBuyInfo, FiveGodsDirectBuyInfoBc, FiveGodsDirectBuyPayBc } = CmdCode;
    const { MAIN_CITY_REDPOINT_REFRESH, MAIN_CITY_UPDATE_ICON, FUC_OPEN_NEW } = NotifyName;
    const { ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE, ACTIVITY_REWARDING } = DynamicActivityNames;
    return {
      ...onAny([TaskInfoList, TaskReward, TaskInfoVobc, SevenDaySign, RedPointChangeBc], this.updateIcon),
      ...onAny([MAIN_CITY_REDPOINT_REFRESH, MAIN_CITY_UPDATE_ICON, FUC_OPEN_NEW, FuncCloseBc], this.updateIcon),
      ...onAny([ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE, ACTIVITY_REWARDING], this.updateIcon),
      ...onAny([FiveGodsDirectBuyInfo, FiveGodsDirectBuyInfoBc, FiveGodsDirectBuyPayBc], this.updateIcon),
      [NotifyName.FIRE_WORKS_EFFECT_VIEW_START]: () => UIHelper.leftOut(this.ui.panelLeft),
      [NotifyName.FIRE_WORKS_EFFECT_VIEW_END]: this.slide,
    };
  }

  override onRegister(): void {
    const { btnLeftListArrow, imgVeil, rightArrow } = this.ui;
    btnLeftListArrow.on('click', this, () => this.fold(!this.isFold));
    imgVeil.on('click', this, this.foldAll);
    rightArrow.initRightArrow();
    rightArrow.fold = true;
    rightArrow.on('click', this, () => this.foldRight(!rightArrow.fold));
    this.foldTime = clock.now + FOLD_MS;
    clock.loop(Second, this, this.onSecond);
    this.updateIcon();
  }

  override onRemove(): void {
    clock.clearAll(this);
  }

  updateIcon(): void {
    const { ui } = this;
    for (const list of [ui.listRight, ui.listLeft, ui.listLeftFunc, ui.listRightFunc]) {
      // Other screens may show the same badges.
      for (const { row } of list.array as IconEntry[]) RPMgr.removeNode(getIconRPPath(row.refId), false, list);
    }
    const places = iconsByPlace(
      FunctionOpenRefMgr.it.getFunctionOpenRefList(),
      (row) => gameHooks.functionClosed(row.refId) === '' && MainCityIconCustomChecker.isShowIcon(row),
      (fnId) => activitiesOf.get(fnId)?.() ?? [],
    );
    fill(ui.listRight, places[EIconPlace.right], LEFT_ICON);
    ui.listRight.height = Math.min(ui.listRight.height, ui.boxIcons.height - FOOT - ui.listRight.y);
    this.fetch(ui.listLeft, lastDayFirst(places[EIconPlace.left]));
    const column = places[EIconPlace.leftColumn];
    ui.listLeftFunc.repeatX = Math.max(1, Math.ceil(column.length / COLUMN_ROWS));
    fill(ui.listLeftFunc, column, LEFT_ICON);
    this.fetch(ui.listRightFunc, places[EIconPlace.rightColumn]);
    ui.panelLeft.size(ui.listLeft.width + ui.listLeft.x, ui.listLeft.height);
    const hasChosen = this.foldTime === Number.POSITIVE_INFINITY;
    if (!hasChosen && ui.listLeft.length > MOST_AT_FIRST) this.fold(true);
    else this.updateArrow();
    this.updateRightArrow();
  }

  /** As wide as high at first, then as high as there is room. */
  private fetch(list: List, entries: readonly IconEntry[]): void {
    const { boxIcons, panelLeft, rightArrow } = this.ui;
    list.repeatX = Math.min(MOST_COLUMNS, Math.max(1, Math.ceil(entries.length / ROWS)));
    fill(list, entries, LEFT_ICON);
    const room = boxIcons.height - FOOT - panelLeft.y - rightArrow.height - GAP;
    if (list.height > room) list.height = room;
  }

  /** She looks at another part of the city. */
  leave(): void {
    if (this.ui.imgVeil.visible) this.foldAll();
    this.updateLeftFunc();
  }

  /** The column at the left belongs to the city map, and makes way for icons that were fetched. */
  private updateLeftFunc(): void {
    const { imgVeil, listLeft, listLeftFunc } = this.ui;
    const hasRoom = !imgVeil.visible && (this.isFold || listLeft.length === 0);
    listLeftFunc.visible = hasRoom && Global.curMainCityTab === MainCityTab.Building && listLeftFunc.length > 0;
  }

  private onSecond(): void {
    if (clock.now >= this.foldTime) this.fold(true);
    else this.checkLeftListArrowRP();
  }

  private fold(on: boolean): void {
    this.foldTime = Number.POSITIVE_INFINITY;
    this.isFold = on;
    this.updateArrow();
    if (!on) this.foldRight(true);
  }

  private foldAll(): void {
    this.fold(true);
    this.foldRight(true);
  }

  /** There is no room for both sides at once. */
  private foldRight(on: boolean): void {
    this.ui.rightArrow.fold = on;
    this.updateRightArrow();
    if (!on) this.fold(true);
  }

  private updateArrow(): void {
    const { btnLeftListArrow, listLeft, panelLeft } = this.ui;
    btnLeftListArrow.visible = listLeft.length > 0;
    btnLeftListArrow.y = panelLeft.y + (this.isFold ? 0 : panelLeft.height + GAP);
    btnLeftListArrow.skin = this.isFold ? 'ui/main/main_btn_sq02.png' : 'ui/main/main_btn_sq01.png';
    this.updateVeil();
    if (listLeft.length === 0) return;
    this.slide();
    this.checkLeftListArrowRP();
  }

  /** On wide screens there is room beside the game, where the folded icons must not be seen. */
  private slide(): void {
    const { panelLeft } = this.ui;
    if (this.isFold && !panelLeft.visible) panelLeft.x = -panelLeft.width;
    else if (this.isFold) {
      UIHelper.leftOut(panelLeft);
      const done = (): void => {
        panelLeft.visible = false;
      };
      tween(panelLeft, { alpha: 0 }, FADE_MS, { done });
    } else {
      panelLeft.visible = true;
      panelLeft.alpha = 1;
      UIHelper.leftIn(panelLeft, PANEL_X);
    }
  }

  /** Tells on the arrow what the folded icons call for. */
  private checkLeftListArrowRP(): void {
    const { boxTop, btnLeftListArrow, listLeft, listLeftFunc } = this.ui;
    if (!boxTop.visible) return;
    const hidden = [...listLeft.array, ...(listLeftFunc.visible ? listLeftFunc.array : [])] as IconEntry[];
    RPMgr.setIcon(this.isFold && hidden.some(calls), btnLeftListArrow);
  }

  private updateRightArrow(): void {
    const { boxIcons, listRight, listRightFunc, rightArrow } = this.ui;
    const end = listRight.y + listRight.height;
    // A full column leaves no room below it on a short screen, but beside its last icon.
    const isBelow = end + GAP + rightArrow.height <= boxIcons.height - FOOT;
    rightArrow.right = isBelow ? GAP : RIGHT_COLUMN;
    rightArrow.y = isBelow ? end + GAP : end - LEFT_ICON;
    const entries = listRightFunc.array as IconEntry[];
    rightArrow.visible = entries.length > 0;
    rightArrow.rpShow = rightArrow.fold && entries.some(calls);
    listRightFunc.visible = !rightArrow.fold && entries.length > 0;
    this.updateVeil();
  }

  /** Names of many icons can't be read over a street. */
  private updateVeil(): void {
    const { imgVeil, listLeft, listRightFunc } = this.ui;
    imgVeil.visible = listRightFunc.visible || (!this.isFold && listLeft.length > MOST_AT_FIRST);
    this.updateLeftFunc();
  }

  /** Where a function is reached: at its icon, or at the arrow behind which that waits. */
  doorOf(fnId: number): Node | null {
    const { btnLeftListArrow, listLeft, listRightFunc, rightArrow } = this.ui;
    const waits = ({ array }: List): boolean => (array as IconEntry[]).some(({ row }) => row.refId === fnId);
    if (this.isFold && waits(listLeft)) return btnLeftListArrow;
    return waits(listRightFunc) ? rightArrow : this.iconOf(fnId);
  }

  /** The icon of a function, where it has one. */
  iconOf(fnId: number): Node | null {
    for (const list of [this.ui.listRight, this.ui.listLeft]) {
      const index = (list.array as IconEntry[]).findIndex(({ row }) => row.refId === fnId);
      if (index >= 0) return list.getCell(index);
    }
    return null;
  }
}

/** The coloured glaze has a badge all the time. */
const calls = ({ row }: IconEntry): boolean =>
  row.refId !== eOpenRefId.colouredGlaze && RPMgr.isShow(getIconRPPath(row.refId));

/** What she could miss, and then all in their order. */
function lastDayFirst(entries: readonly IconEntry[]): readonly IconEntry[] {
  const isLastDay = ({ row, activityId }: IconEntry): boolean => {
    const { re } = DynamicActivityProxy;
    const kind = GOES_WITH[row.refId];
    const activity = kind === undefined ? re.getActivityVOByOpenId(row.refId, activityId) : re.getActivityVO(kind);
    const left = activity?.isOpen ? activity.closeTime - TimerUtils.serverTime : 0;
    return left > 0 && left <= Day;
  };
  return [...entries.filter(isLastDay), ...entries.filter((entry) => !isLastDay(entry))];
}

function fill(list: List, entries: readonly IconEntry[], cell: number): void {
  const [width, height] = gridSize(entries.length, list.repeatX || 1, cell, list.spaceX, list.spaceY);
  list.size(width, height);
  list.array = entries;
}
