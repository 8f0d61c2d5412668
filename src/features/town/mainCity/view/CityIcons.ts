import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import type { List } from '#engine/ui/List';
import { RELATED_ACTIVITY } from '#features/activities/activity/activityOfFunction';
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
import { EIconPosition, getIconRPPath, gridSize, type IconEntry, iconActivities, iconsByPosition } from '../icons';
import { MainCityIconCustomChecker } from '../MainCityIconCustomChecker';
import { MainCityTab } from '../MainCityTab';

const LEFT_ICON = 112;
const COLUMN_ROWS = 4;
/** Maximum number of icons at the left edge. If there are more, all are hidden until the player taps the arrow. */
const MAX_UNFOLDED = 6;
/** Number of icons in a column before the list gets another column, up to `MAX_COLUMNS`. */
const VISIBLE_ROWS = 4;
const MAX_COLUMNS = 5;
/** Height in pixels at the bottom of the screen that the tab bar and other bars cover. */
const BOTTOM_SPACE = 250;
/** Time in milliseconds after which the icons at the left edge are hidden automatically. */
const FOLD_MS = 5000;
const PANEL_X = 16;
/** Space in pixels between the arrows and the icons. */
const GAP = 8;
const RIGHT_COLUMN = 118;
const FADE_MS = 300;

/** Icons at the edges of the main city, and the arrows that show or hide them. */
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
      // Remove only the badges in this list: other views may show badges for the same game features.
      for (const { row } of list.array as IconEntry[]) RPMgr.removeNode(getIconRPPath(row.refId), false, list);
    }
    const places = iconsByPosition(
      FunctionOpenRefMgr.it.getFunctionOpenRefList(),
      (row) => gameHooks.functionClosed(row.refId) === '' && MainCityIconCustomChecker.isShowIcon(row),
      (fnId) => iconActivities.get(fnId)?.() ?? [],
    );
    fill(ui.listRight, places[EIconPosition.right], LEFT_ICON);
    ui.listRight.height = Math.min(ui.listRight.height, ui.boxIcons.height - BOTTOM_SPACE - ui.listRight.y);
    this.fillUnfolded(ui.listLeft, lastDayFirst(places[EIconPosition.left]));
    const column = places[EIconPosition.leftColumn];
    ui.listLeftFunc.repeatX = Math.max(1, Math.ceil(column.length / COLUMN_ROWS));
    fill(ui.listLeftFunc, column, LEFT_ICON);
    this.fillUnfolded(ui.listRightFunc, places[EIconPosition.rightColumn]);
    ui.panelLeft.size(ui.listLeft.width + ui.listLeft.x, ui.listLeft.height);
    const hasChosen = this.foldTime === Number.POSITIVE_INFINITY;
    if (!hasChosen && ui.listLeft.length > MAX_UNFOLDED) this.fold(true);
    else this.updateArrow();
    this.updateRightArrow();
  }

  /** Fills one of the icon lists behind the arrows. Limits the list's height to the available space. */
  private fillUnfolded(list: List, entries: readonly IconEntry[]): void {
    const { boxIcons, panelLeft, rightArrow } = this.ui;
    list.repeatX = Math.min(MAX_COLUMNS, Math.max(1, Math.ceil(entries.length / VISIBLE_ROWS)));
    fill(list, entries, LEFT_ICON);
    const room = boxIcons.height - BOTTOM_SPACE - panelLeft.y - rightArrow.height - GAP;
    if (list.height > room) list.height = room;
  }

  /** Hides unfolded icons when the player switches to another tab. */
  leave(): void {
    if (this.ui.imgVeil.visible) this.foldAll();
    this.updateLeftFunc();
  }

  /** Shows the icon column at the left edge of the city map, unless unfolded icons need the space. */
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

  /**
   * Hides or shows the icons behind the right arrow. Showing them hides the icons at the left edge, because there isn't
   * enough space for both.
   */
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

  /**
   * Slides the icons at the left edge in or out. After sliding out, they also become invisible, because wide screens
   * show the area beside the game.
   */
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

  /** Shows a badge on the left arrow if one of the icons that it hides has a badge. */
  private checkLeftListArrowRP(): void {
    const { boxTop, btnLeftListArrow, listLeft, listLeftFunc } = this.ui;
    if (!boxTop.visible) return;
    const hidden = [...listLeft.array, ...(listLeftFunc.visible ? listLeftFunc.array : [])] as IconEntry[];
    RPMgr.setIcon(this.isFold && hidden.some(hasIconBadge), btnLeftListArrow);
  }

  private updateRightArrow(): void {
    const { boxIcons, listRight, listRightFunc, rightArrow } = this.ui;
    const end = listRight.y + listRight.height;
    // On short screens, there is no space below a full column of icons: put the arrow beside the last icon.
    const isBelow = end + GAP + rightArrow.height <= boxIcons.height - BOTTOM_SPACE;
    rightArrow.right = isBelow ? GAP : RIGHT_COLUMN;
    rightArrow.y = isBelow ? end + GAP : end - LEFT_ICON;
    const entries = listRightFunc.array as IconEntry[];
    rightArrow.visible = entries.length > 0;
    rightArrow.rpShow = rightArrow.fold && entries.some(hasIconBadge);
    listRightFunc.visible = !rightArrow.fold && entries.length > 0;
    this.updateVeil();
  }

  /** Dims the street while many icons are unfolded, so that their names are readable. */
  private updateVeil(): void {
    const { imgVeil, listLeft, listRightFunc } = this.ui;
    imgVeil.visible = listRightFunc.visible || (!this.isFold && listLeft.length > MAX_UNFOLDED);
    this.updateLeftFunc();
  }

  /** Returns the button that leads to a game feature: its icon, or the arrow that hides the icon. */
  doorOf(fnId: number): Node | null {
    const { btnLeftListArrow, listLeft, listRightFunc, rightArrow } = this.ui;
    const waits = ({ array }: List): boolean => (array as IconEntry[]).some(({ row }) => row.refId === fnId);
    if (this.isFold && waits(listLeft)) return btnLeftListArrow;
    return waits(listRightFunc) ? rightArrow : this.iconOf(fnId);
  }

  /** Returns the icon of a game feature, or `null` if the feature has no icon. */
  iconOf(fnId: number): Node | null {
    for (const list of [this.ui.listRight, this.ui.listLeft]) {
      const index = (list.array as IconEntry[]).findIndex(({ row }) => row.refId === fnId);
      if (index >= 0) return list.getCell(index);
    }
    return null;
  }
}

/** Whether the arrow needs a badge for a hidden icon. Ignores the dye shop, whose badge is lit again every day. */
const hasIconBadge = ({ row }: IconEntry): boolean =>
  row.refId !== eOpenRefId.colouredGlaze && RPMgr.isShow(getIconRPPath(row.refId));

/** Moves the icons of activities that end within a day to the front. */
function lastDayFirst(entries: readonly IconEntry[]): readonly IconEntry[] {
  const isLastDay = ({ row, activityId }: IconEntry): boolean => {
    const { re } = DynamicActivityProxy;
    const kind = RELATED_ACTIVITY[row.refId];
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
