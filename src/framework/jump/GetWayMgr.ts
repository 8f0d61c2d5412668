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

/** Design row of a navigation target, to which tips, tasks and activities lead. */
export interface GetAwayRow {
  readonly id: number;
  readonly name: string;
  /** Id of the function that must be unlocked, or 0. */
  readonly jumpClass: number;
  /** 1 if the target is listed with a "go" button. */
  readonly showJump: number;
  /** 1 if the target is hidden while purchases are hidden. */
  readonly wxGameHide: number;
}

export interface WayCall {
  /** Arguments for the view that opens. A string is the name of the calling view. */
  readonly args?: any;
  /** The item that the player is short of. */
  readonly itemId?: number | undefined;
  /** Activity whose icon was tapped. Needed if several activities of a type are running. */
  readonly activityId?: string | undefined;
  readonly tap?: PointerEvent | undefined;
}

/** Action of a navigation target: the view to open, the id of another target to open instead, or a function to call. */
export type Way = ViewName | number | ((call: WayCall) => void);
export type Ways = Readonly<Record<number, Way>>;

export class GetWayMgr {
  static get it(): GetWayMgr {
    return singleton(this);
  }

  private readonly ways = new Map<number, Way>();
  /** Whether a function has nothing left to offer, such as a finished story. The key is the function's id. */
  readonly ends = new Map<number, () => boolean>();

  add(ways: Ways): void {
    for (const [id, way] of Object.entries(ways)) this.ways.set(Number(id), way);
  }

  /** Whether this client supports the navigation target. */
  leads(id: number): boolean {
    return this.ways.has(id);
  }

  /**
   * Opens a navigation target. Returns false if it is unknown, locked or hidden. `reason` is the id of the item that
   * the player needs (a number) or of an activity (a string).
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
      SysLog.error('No place stands behind way', wayId);
      // Operators may configure targets that this version doesn't have.
      gameHooks.showTips(Language.p4);
      return false;
    }
    if (typeof way === 'number') return this.pushMediatorOfId(way, args, tap, reason);
    if (typeof way === 'string') {
      if (tap) this.bind(tap, way);
      // A string is only the caller's name: the view would take it for data to show.
      ViewMgr.it.push<any>(way, typeof args === 'string' ? undefined : args);
    } else way({ args, tap, ...(typeof reason === 'string' ? { activityId: reason } : { itemId: reason }) });
    return true;
  }

  pushMediatorOfIdWithoutArgs(id: number | string, tap?: PointerEvent, itemId?: number): boolean {
    return this.pushMediatorOfId(id, undefined, tap, itemId);
  }

  /** Whether the target is hidden because purchases are hidden. */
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
