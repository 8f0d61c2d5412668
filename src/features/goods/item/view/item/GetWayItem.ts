import { FunctionOpenRefMgr, GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GetWayItemUI } from '#ui/item/item/GetWayItem';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Closes the view with this name after the player has left it through a "go" button. */
    [NotifyName.CLOSE_TARGET]: string;
  }
}

/**
 * Reason why the player can't use a game feature now: locked, finished, or its activity isn't running. Empty if none.
 * The activity isn't running if the icon of the feature or of its parent feature is hidden.
 */
const closedReason = (refId: number): string => {
  const icons = [refId, FunctionOpenRefMgr.it.getParFnId(refId)];
  const isOn = icons.every((id) => MainCityIconCustomChecker.isShowIcon({ refId: id }));
  const isOver = GetWayMgr.it.ends.get(refId)?.();
  return gameHooks.functionClosed(refId) || (!isOn && Language.onlyWhileItRuns) || (isOver ? Language.allFinished : '');
};

/** Row that names a source of an item, with a button that opens this source. */
export class GetWayItem extends GetWayItemUI {
  /** Id of the item that the player needs. If the source is a shop, the purchase of this item can start at once. */
  itemId?: number;
  private wayId = 0;
  private closeTarget = '';

  constructor() {
    super();
    this.btnGO.clickHandler = (tap: PointerEvent) => this.go(tap);
    const { FUC_OPEN_NEW, MAIN_CITY_UPDATE_ICON } = NotifyName;
    AppFacade.it.listen(this, onAny([FUC_OPEN_NEW, MAIN_CITY_UPDATE_ICON, 'ACTIVITY_REMOVE'], this.showLock));
  }

  set dataSource(key: number | string) {
    this.setData(key);
  }

  /**
   * Shows a source of an item. `key` is its id in `GetAwayRef`, or "12_1" for the recommended source 12. `closeTarget`
   * is the name of a view to close when the player opens the source.
   */
  setData(key: number | string, closeTarget = ''): void {
    const [id = 0, isRecommended = 0] = String(key).split('_').map(Number);
    const row = GetAwayRefMgr.it.getGetAwayRefById(id);
    this.wayId = id;
    this.closeTarget = closeTarget;
    this.lbName.text = row?.name ?? '';
    this.imgRecommend.visible = isRecommended === 1;
    // Hide the button if the client can't open this source: operators may add sources for newer client versions.
    this.btnGO.visible = row?.showJump === 1 && GetWayMgr.it.leads(id);
    this.showLock();
  }

  private showLock(): void {
    const row = GetAwayRefMgr.it.getGetAwayRefById(this.wayId);
    const closed = row?.jumpClass ? closedReason(row.jumpClass) : '';
    this.lbClosed.text = closed;
    this.lbClosed.visible = closed !== '';
    this.imgLock.visible = closed !== '';
    this.btnGO.skin = `ui/kit/${closed ? 'smallPlain' : 'smallGreen'}.png`;
  }

  private go(tap: PointerEvent): void {
    if (!GetWayMgr.it.pushMediatorOfIdWithoutArgs(this.wayId, tap, this.itemId)) return;
    ViewMgr.it.popByName('ItemInfoDialog');
    if (this.closeTarget) EventCenter.eventAll(NotifyName.CLOSE_TARGET, this.closeTarget);
  }
}
