import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { AppFacade } from '../facade/AppFacade';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { Language } from '../Language';
import { SysLog } from '../log/loggers';
import { singleton } from '../singleton';
import { ViewMgr } from '../view/ViewMgr';
import type { ViewName } from '../view/Views';

/** Row of the `GetAwayRef` table: a navigation target, such as a view that buttons in tips and tasks open. */
export interface GetAwayRow {
  readonly id: number;
  readonly name: string;
  /** Id of the game feature that must be unlocked before the target opens; 0 if none. */
  readonly jumpClass: number;
  /** 1 if lists of item sources show a "go" button for this target. */
  readonly showJump: number;
  /** 1 if the target can't be opened while the game hides purchases. */
  readonly wxGameHide: number;
}

export interface NavigationRequest {
  /** Arguments for the view to open. If this is a string: only the name of the view in which the player tapped. */
  readonly args?: any;
  /** Id of the item that the player has too few of, if the target is opened to get more. */
  readonly itemId?: number | undefined;
  /** Activity whose icon was tapped. Needed if several activities of a type are running. */
  readonly activityId?: string | undefined;
  readonly tap?: PointerEvent | undefined;
}

/** Action of a navigation target: the view to open, the id of another target to open instead, or a function to call. */
export type NavigationAction = ViewName | number | ((call: NavigationRequest) => void);
export type NavigationActions = Readonly<Record<number, NavigationAction>>;

export class GetWayMgr {
  static get it(): GetWayMgr {
    return singleton(this);
  }

  private readonly ways = new Map<number, NavigationAction>();
  /** Functions by game feature id. Each returns true if the player has nothing left to do in that feature. */
  readonly ends = new Map<number, () => boolean>();

  add(ways: NavigationActions): void {
    for (const [id, way] of Object.entries(ways)) this.ways.set(Number(id), way);
  }

  /** Whether this version of the client can open the navigation target. */
  leads(id: number): boolean {
    return this.ways.has(id);
  }

  /**
   * Opens a navigation target. Returns false if the target is unknown, locked or hidden. `reason` is either the id of
   * the item that the player needs (a number), or the id of the activity whose icon was tapped (a string).
   */
  pushMediatorOfId(id: number | string, args?: unknown, tap?: PointerEvent, reason?: number | string): boolean {
    const wayId = Number(id);
    if (Number.isNaN(wayId)) return false;
    const row = this.rowOf(wayId);
    if (!row) return false;
    const closed = row.jumpClass ? gameHooks.functionClosed(row.jumpClass) : '';
    if (closed) {
      gameHooks.showTips(closed);
      return false;
    }
    if (this.checkWxGameHide(wayId)) return false;
    const way = this.ways.get(wayId);
    if (!way) {
      SysLog.error('This version has no view for the navigation target', wayId);
      // Operators may configure targets that this version of the client doesn't support.
      gameHooks.showTips(Language.p4);
      return false;
    }
    if (typeof way === 'number') return this.pushMediatorOfId(way, args, tap, reason);
    if (typeof way === 'string') {
      if (tap) this.bind(tap, way);
      // A text in `args` is only the name of the view that contains the button, so don't pass it to the opened view.
      ViewMgr.it.push<any>(way, typeof args === 'string' ? undefined : args);
    } else way({ args, tap, ...(typeof reason === 'string' ? { activityId: reason } : { itemId: reason }) });
    return true;
  }

  pushMediatorOfIdWithoutArgs(id: number | string, tap?: PointerEvent, itemId?: number): boolean {
    return this.pushMediatorOfId(id, undefined, tap, itemId);
  }

  /** Whether a navigation target can't be opened because the game currently hides purchases. */
  checkWxGameHide(id: number): boolean {
    return !Number.isNaN(id) && this.rowOf(id)?.wxGameHide === 1 && gameHooks.hideRecharge();
  }

  private rowOf(id: number): GetAwayRow | null {
    const row = gameHooks.getAwayRow(id);
    if (!row) SysLog.error('******请策划配置跳转ID（GetAwayRef）****', id);
    return row;
  }

  /** Reports to analytics which view the tap opened. */
  private bind(tap: PointerEvent, view: string): void {
    const target: Node = tap.target;
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views: [view] });
  }
}
