import { clock } from '#engine/Clock';
import { EventCenter } from '#framework/facade/EventCenter';
import type { NotificationName } from '#framework/facade/Notification';
import { gameHooks } from '#framework/hooks';
import type { CmdRedPointInfo } from '#protocol/net';
import type { ItemVO } from '../item/ItemVO';
import { type RPExt, RPMgr } from './RPMgr';
import { RPPathMgr } from './RPPathMgr';

/** Frames between a change and the check, so that a burst of changes costs one check. */
const DELAY = 16;
const DELAY_WHILE_OPEN = 4;

type Calls<T> = Readonly<Record<number, (about: T) => void>>;

/** What a controller wants to hear of. */
export interface RPCtrlCollectVO {
  /** By function. */
  readonly uiFnOpen?: Calls<void>;
  readonly uiSwitch?: Calls<boolean>;
  /** An item's count changed: by its id, by its `eITEM_TYPE`. */
  readonly items?: Calls<ItemVO>;
  readonly itemTypes?: Calls<ItemVO>;
  /** After each change of the bag, with the ids of all that changed. */
  readonly bag?: (itemIds: readonly number[]) => void;
  /** Badges that the server decides, by `CmdRedPointType`. */
  readonly server?: Calls<CmdRedPointInfo>;
}

/** False when it stopped at the first badge that it lit. */
type Condition = (checker: RPBaseFn) => unknown;

/** Checks one aspect of a feature. While the feature's screen is closed, one lit badge is enough. */
export class RPBaseFn {
  checkAll = false;
  /** The last check went through everything. */
  isCheckAll = false;

  /** Function 0 is always open. */
  constructor(
    readonly fnId: number,
    private readonly onCheck: Condition,
  ) {}

  get prePath(): string {
    return RPPathMgr.prePath(this.fnId);
  }

  isUse(): boolean {
    return this.fnId === 0 || !gameHooks.functionClosed(this.fnId);
  }

  /** True when the check should go on. */
  toggle(show: boolean, path: string, ext?: RPExt): boolean {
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

/** Decides the badges of a feature: one instance each, made with the feature's module. */
export class RPBaseCtrl {
  private readonly checkers: RPBaseFn[] = [];
  /** Events after which everything is checked again. */
  protected readonly wakers: readonly NotificationName[] = [];

  protected checker(fnId: number, onCheck: Condition): RPBaseFn {
    const checker = new RPBaseFn(fnId, onCheck);
    this.checkers.push(checker);
    return checker;
  }

  /** After each login. */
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

  /** Forgets checks that still wait: at the logout. */
  stop(): void {
    EventCenter.ED.offAllCaller(this);
    for (const checker of this.checkers) checker.stop();
  }

  toggle(show: boolean, path: string, ext?: RPExt): boolean {
    return toggle(show, path, ext);
  }
}

function toggle(show: boolean, path: string, ext?: RPExt): boolean {
  if (show) RPMgr.show(path, ext);
  else RPMgr.hide(path);
  return show;
}
