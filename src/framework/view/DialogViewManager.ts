import { hooks } from '#engine/hooks';
import { lost } from '#engine/load/lost';
import { AppFacade } from '../facade/AppFacade';
import { NotifyName } from '../facade/NotifyName';
import { gameHooks } from '../hooks';
import { SocketMgr } from '../net/SocketMgr';
import { singleton } from '../singleton';
import { MAIN_CITY_VIEW, ViewMgr } from './ViewMgr';
import { getViewName, type ViewArgs, type ViewName, type ViewRef } from './Views';
import { loadedView, loadView, viewNames } from './viewSources';
import { whenIdle } from './whenIdle';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent by some dialogs and views when they close. The data is the name of the closed view. */
    [NotifyName.DIALOG_CLOSE]: string;
  }
}

interface Entry {
  readonly priority: number;
  readonly dialog: ViewRef;
  readonly args: readonly unknown[];
}

/**
 * Dialogs that must wait until another dialog has closed. The key is the name of the waiting dialog, the value the name
 * of the other dialog.
 */
const WAITS_FOR: Readonly<Record<string, string>> = {
  LimitGiftDialog: 'ItemRewardDialog',
  BuildingStarPearOrchardDramaEndDialog: 'ItemRewardDialog',
  CdkDialog: 'ItemRewardDialog',
  WishTreeDressDetailDialog: 'ItemRewardDialog',
  LimitLotteryDressDetailDialog: 'ItemRewardDialog',
  BuildingNewStarAuditionExceedDialog: 'BuildingNewStarAuditionFightLoadingView',
};

const isOpen = (view: string): boolean => ViewMgr.it.getMediator(view) !== null;
/**
 * Name under which a dialog is open. Different dialogs can share a name: lottery prize dialogs, for example, all open
 * as `ItemRewardDialog`.
 */
const openNameOf = (dialog: ViewRef): string =>
  getViewName((typeof dialog === 'string' && loadedView(dialog)) || dialog);

/** Delays an automatic dialog, for example during the login. Returns false if the caller can open the dialog now. */
export function deferAutomaticDialog(show: () => void, name?: string): boolean {
  const { isTelling } = SocketMgr.it;
  const isOnTheWay = (): boolean =>
    isOpen('LoginView') ||
    isOpen('LoginMainMediator') ||
    (gameHooks.isBusy() && (isTelling || ViewMgr.it.getNameList() === MAIN_CITY_VIEW));
  if (!isOnTheWay()) return false;
  whenIdle(() => !isOnTheWay(), show, name);
  return true;
}

/** Queue of dialogs that open automatically, such as rewards: one at a time, the highest priority first. */
export class DialogViewManager {
  static readonly PriorityTalentRecruitEffect = 10;
  static readonly PriorityTalentActiveBC = 9;
  static readonly PriorityTalentRecruitResult = 8;
  static readonly PriorityDressDetail = 3;
  static readonly PriorityClothingSuit = 2;
  static readonly PriorityWishTreeDressDetail = 1;
  static readonly PriorityLimitGift = -2;

  static ins(): DialogViewManager {
    return singleton(this);
  }

  private readonly queues = new Map<number, Entry[]>();
  private opened: Entry | null = null;
  /** True while a queued dialog is opening. `DIALOG_CLOSE` notifications then come from other dialogs. */
  private isOpening = false;
  /** Queued dialogs whose code couldn't be loaded, because the connection failed. */
  private readonly failedToLoad = new Set<Entry>();

  constructor() {
    AppFacade.it.listen(this, { [NotifyName.DIALOG_CLOSE]: this.onDialogClose });
  }

  /**
   * Dialog of this queue that is opening or open; null if none. A dialog below a full-screen view doesn't count, so
   * that the next dialog, such as a story scene, can open above that view.
   */
  private get showing(): Entry | null {
    const { opened, isOpening: isComing } = this;
    return opened && (isComing || !ViewMgr.it.isCovered(openNameOf(opened.dialog))) ? opened : null;
  }

  push<V extends ViewRef>(dialog: V, ...args: ViewArgs<V>): void {
    this.pushWithPriority(0, dialog, ...args);
  }

  pushWithPriority<V extends ViewRef>(priority: number, dialog: V, ...args: ViewArgs<V>): void {
    this.enqueue({ priority, dialog, args });
  }

  private enqueue(entry: Entry): void {
    const queue = this.queues.get(entry.priority);
    if (queue) queue.push(entry);
    else this.queues.set(entry.priority, [entry]);
    this.openNext();
  }

  /** All dialogs in the queue, and the current dialog, which may still be loading. */
  private get queued(): readonly Entry[] {
    return [...this.queues.values(), this.showing ?? []].flat();
  }

  /** Whether any of these dialogs is open or queued. */
  isDialogInWaiting(dialogs: readonly (ViewRef | string)[]): boolean {
    const names = this.queued.map(({ dialog }) => getViewName(dialog));
    return dialogs.map(getViewName).some((name) => names.includes(name) || isOpen(name));
  }

  /** Whether a dialog with the first argument `subject`, such as a partner's id, is queued or open. */
  tellsOf(dialog: ViewName, subject: number): boolean {
    return this.queued.some(
      ({ dialog: one, args: [args] }) => getViewName(one) === dialog && [args].flat()[0] === subject,
    );
  }

  clearDialog(priority: number): void {
    this.queues.delete(priority);
  }

  clear(): void {
    this.queues.clear();
    this.failedToLoad.clear();
    this.opened = null;
    this.isOpening = false;
  }

  /**
   * Call this when a view begins to close. Returns a function that opens the next queued dialog: call that function
   * when the view has closed completely.
   */
  turnOf(name: string): () => void {
    const { showing } = this;
    return () => {
      const isOver = showing && getViewName(showing.dialog) === name && this.showing === showing;
      if (isOver && !this.isOpening) this.opened = null;
      this.openNext();
    };
  }

  private onDialogClose(): void {
    if (this.isOpening) return;
    this.opened = null;
    this.openNext();
  }

  private openNext(): void {
    if (deferAutomaticDialog(() => this.openNext(), 'DialogViewManager')) return;
    const priorities = [...this.queues.keys()].sort((a, b) => b - a);
    for (const priority of priorities) {
      if (this.showing) return;
      const queue = this.queues.get(priority)!;
      const entry = queue[0];
      if (!entry || mustWait(entry)) continue;
      queue.shift();
      void this.open(entry);
    }
  }

  private async open(entry: Entry): Promise<void> {
    const { dialog, args } = entry;
    this.opened = entry;
    this.isOpening = true;
    try {
      ViewMgr.it.push<any>(dialog, args[0], () => {
        this.isOpening = false;
      });
      await ViewMgr.it.idle();
    } catch (error) {
      hooks.failed(error, `opening ${getViewName(dialog)}`);
    }
    // Stop here if the dialog is open. Otherwise, it failed to open or closed itself: open the next queued dialog.
    if (this.opened !== entry || (!this.isOpening && isOpen(openNameOf(dialog)))) return;
    this.isOpening = false;
    const name = getViewName(dialog);
    if (viewNames().includes(name) && !loadedView(name)) this.openLater(entry);
    this.onDialogClose();
  }

  /** Queues a dialog again as soon as its code can be loaded: the player has no other way to open it. */
  private openLater(entry: Entry): void {
    this.failedToLoad.add(entry);
    lost.wishFor({
      isWanted: () => this.failedToLoad.has(entry),
      again: async () => {
        if (!(await loadView(getViewName(entry.dialog), true))) return false;
        if (this.failedToLoad.delete(entry)) this.enqueue(entry);
        return true;
      },
    });
  }
}

/**
 * Whether a dialog must wait until another dialog has closed: the dialog that `WAITS_FOR` names, or an open dialog of
 * the same name, which the new dialog would replace.
 */
function mustWait({ dialog, args }: Entry): boolean {
  const name = getViewName(dialog);
  const others = [WAITS_FOR[name], args.length > 0 && name];
  return others.some((other) => other && isOpen(other) && !ViewMgr.it.isCovered(other));
}
