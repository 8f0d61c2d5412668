import { clock } from '#engine/Clock';
import { EventCenter } from '#framework/facade/EventCenter';
import type { NotificationName } from '#framework/facade/Notification';
import { gameHooks } from '#framework/hooks';
import type { CmdRedPointInfo } from '#protocol/net';
import type { ItemVO } from '../item/ItemVO';
import { type BadgeOptions, RPMgr } from './RPMgr';
import { RPPathMgr } from './RPPathMgr';

/**
 * Frames to wait after a change before the badges are checked, so that many changes cause only one check.
 * `DELAY_WHILE_OPEN` applies while the feature's view is open.
 */
const DELAY = 16;
const DELAY_WHILE_OPEN = 4;

type Calls<T> = Readonly<Record<number, (about: T) => void>>;

/** Callbacks of a badge controller for changes of items, game features and badges that the server controls. */
export interface RPCtrlCollectVO {
  /**
   * Callbacks by feature id. `uiFnOpen` is called when the feature unlocks, `uiSwitch` when the feature's view opens
   * (true) or closes (false).
   */
  readonly uiFnOpen?: Calls<void>;
  readonly uiSwitch?: Calls<boolean>;
  /** Callbacks by item id, called when the item's count changes. `itemTypes`: the same by item type (`eITEM_TYPE`). */
  readonly items?: Calls<ItemVO>;
  readonly itemTypes?: Calls<ItemVO>;
  /** Called after each change of the bag, with the ids of all changed items. */
  readonly bag?: (itemIds: readonly number[]) => void;
  /** Callbacks by badge type (`CmdRedPointType`), called when the server shows or hides such a badge. */
  readonly server?: Calls<CmdRedPointInfo>;
}

/** Checks and updates badges. Returns `false` only if it stopped early, at the first visible badge. */
type BadgeCheck = (checker: RPBaseFn) => unknown;

/**
 * Checks the badges ("RP") of one game feature ("Fn"). While the feature's view is closed, the check stops at the first
 * visible badge, because one is enough to mark the feature's icon.
 */
export class RPBaseFn {
  checkAll = false;
  /** True if the last check covered all badges. `checkAll` says whether the next check must cover them all. */
  isCheckAll = false;

  /** `fnId` is the id of the game feature; 0 = the badges don't depend on a feature that must be unlocked. */
  constructor(
    readonly fnId: number,
    private readonly onCheck: BadgeCheck,
  ) {}

  get prePath(): string {
    return RPPathMgr.prePath(this.fnId);
  }

  isUse(): boolean {
    return this.fnId === 0 || !gameHooks.functionClosed(this.fnId);
  }

  /** Shows or hides a badge. Returns true if the check must go on to the feature's other badges. */
  toggle(show: boolean, path: string, ext?: BadgeOptions): boolean {
    toggle(show, path, ext);
    return !show || this.checkAll;
  }

  check(): void {
    if (this.isUse()) this.isCheckAll = this.onCheck(this) !== false;
  }

  checkByUI(open: boolean): void {
    this.checkAll = open;
    if (open && !this.isCheckAll) this.throttle();
  }

  throttle(): void {
    clock.frameOnce(this.checkAll ? DELAY_WHILE_OPEN : DELAY, this, this.check);
  }

  stop(): void {
    clock.clearAll(this);
  }
}

/** Base class of badge controllers, which decide when the badges of a game feature are visible. */
export class RPBaseCtrl {
  private readonly checkers: RPBaseFn[] = [];
  /** Events that trigger a check of all badges. */
  protected readonly wakers: readonly NotificationName[] = [];

  protected checker(fnId: number, onCheck: BadgeCheck): RPBaseFn {
    const checker = new RPBaseFn(fnId, onCheck);
    this.checkers.push(checker);
    return checker;
  }

  /** Checks all badges soon, and again after each event in `wakers`. Called after each login. */
  init(): void {
    for (const name of this.wakers) EventCenter.ED.on(String(name), this, this.throttle);
    this.throttle();
  }

  collect(): RPCtrlCollectVO {
    const uiFnOpen: Record<number, () => void> = {};
    const uiSwitch: Record<number, (open: boolean) => void> = {};
    for (const { fnId } of this.checkers) {
      const own = this.checkers.filter((checker) => checker.fnId === fnId);
      uiFnOpen[fnId] = () => {
        for (const checker of own) checker.throttle();
      };
      uiSwitch[fnId] = (open) => {
        for (const checker of own) checker.checkByUI(open);
      };
    }
    return { uiFnOpen, uiSwitch };
  }

  throttle(): void {
    for (const checker of this.checkers) checker.throttle();
  }

  /** Called at logout. Cancels pending checks. */
  stop(): void {
    EventCenter.ED.offAllCaller(this);
    for (const checker of this.checkers) checker.stop();
  }

  toggle(show: boolean, path: string, ext?: BadgeOptions): boolean {
    return toggle(show, path, ext);
  }
}

function toggle(show: boolean, path: string, ext?: BadgeOptions): boolean {
  if (show) RPMgr.show(path, ext);
  else RPMgr.hide(path);
  return show;
}
