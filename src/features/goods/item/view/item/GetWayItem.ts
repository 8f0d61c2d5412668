import { FunctionOpenRefMgr, GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GetWayItemUI } from '#ui/item/item/GetWayItem';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The name of the view that led away. */
    [NotifyName.CLOSE_TARGET]: string;
  }
}

/** Open functions whose icon is away, or that of what they are a part of, belong to an activity that doesn't run at present. */
const whyClosed = (refId: number): string => {
  const icons = [refId, FunctionOpenRefMgr.it.getParFnId(refId)];
  const isOn = icons.every((id) => MainCityIconCustomChecker.isShowIcon({ refId: id }));
  const isOver = GetWayMgr.it.ends.get(refId)?.();
  return gameHooks.functionClosed(refId) || (!isOn && Language.onlyWhileItRuns) || (isOver ? Language.allFinished : '');
};

/** A place where an item can be got. */
export class GetWayItem extends GetWayItemUI {
  /** What the player is short of. */
  itemId?: number;
  private wayId = 0;
  private closeTarget = '';

  constructor() {
    super();
    this.btnGO.clickHandler = (tap: PointerEvent) => this.go(tap);
    AppFacade.it.listen(this, { [NotifyName.FUC_OPEN_NEW]: this.showLock });
  }

  /** As a cell of a list. */
  set dataSource(key: number | string) {
    this.setData(key);
  }

  /** "12_1" is way 12, recommended. A view of that name is asked to close when the player goes there. */
  setData(key: number | string, closeTarget = ''): void {
    const [id = 0, isRecommended = 0] = String(key).split('_').map(Number);
    const row = GetAwayRefMgr.it.getGetAwayRefById(id);
    this.wayId = id;
    this.closeTarget = closeTarget;
    this.lbName.text = row?.name ?? '';
    this.imgRecommend.visible = isRecommended === 1;
    // Operators may name places that this client doesn't have.
    this.btnGO.visible = row?.showJump === 1 && GetWayMgr.it.leads(id);
    this.showLock();
  }

  private showLock(): void {
    const row = GetAwayRefMgr.it.getGetAwayRefById(this.wayId);
    const closed = row?.jumpClass ? whyClosed(row.jumpClass) : '';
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
