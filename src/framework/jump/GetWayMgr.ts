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

/** A place that tips, tasks and activities send the player to. */
export interface GetAwayRow {
  readonly id: number;
  readonly name: string;
  /** The function that must be open, or 0. */
  readonly jumpClass: number;
  /** The way has a "go" button. */
  readonly showJump: number;
  /** Hidden while nothing may be sold. */
  readonly wxGameHide: number;
}

export interface WayCall {
  /** What the caller gives the view that opens; a text is the name of the calling view. */
  readonly args?: any;
  /** The item that the player is short of. */
  readonly itemId?: number | undefined;
  /** The activity whose icon was tapped, where several of a kind run. */
  readonly activityId?: string | undefined;
  readonly tap?: PointerEvent | undefined;
}

/** The view that opens with the caller's arguments, another way that leads to the same place, or what to do instead. */
export type Way = ViewName | number | ((call: WayCall) => void);
export type Ways = Readonly<Record<number, Way>>;

export class GetWayMgr {
  static get it(): GetWayMgr {
    return singleton(this);
  }

  private readonly ways = new Map<number, Way>();
  /** Whether nothing is left for her at a place that comes to an end, by its function. */
  readonly ends = new Map<number, () => boolean>();

  add(ways: Ways): void {
    for (const [id, way] of Object.entries(ways)) this.ways.set(Number(id), way);
  }

  /** Whether this client has the place at all. */
  leads(id: number): boolean {
    return this.ways.has(id);
  }

  /** True when the player was led there; because of an item, by its number, or of an activity. */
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
      // Operators may name places of another version.
      gameHooks.showTips(Language.p4);
      return false;
    }
    if (typeof way === 'number') return this.pushMediatorOfId(way, args, tap, reason);
    if (typeof way === 'string') {
      if (tap) this.bind(tap, way);
      // Views would take the caller's name for something to show.
      ViewMgr.it.push<any>(way, typeof args === 'string' ? undefined : args);
    } else way({ args, tap, ...(typeof reason === 'string' ? { activityId: reason } : { itemId: reason }) });
    return true;
  }

  pushMediatorOfIdWithoutArgs(id: number | string, tap?: PointerEvent, itemId?: number): boolean {
    return this.pushMediatorOfId(id, undefined, tap, itemId);
  }

  /** Whether the edition hides the way at present. */
  checkWxGameHide(id: number): boolean {
    return !Number.isNaN(id) && this.rowOf(id)?.wxGameHide === 1 && gameHooks.hideRecharge();
  }

  private rowOf(id: number): GetAwayRow | null {
    const row = gameHooks.getAwayRow(id);
    if (!row) SysLog.error('******请策划配置跳转ID（GetAwayRef）****', id);
    return row;
  }

  /** Reports the view under the tap that opened it. */
  private bind(tap: PointerEvent, view: string): void {
    const target: Node = tap.target;
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views: [view] });
  }
}
