import { hooks } from '#engine/hooks';
import { lost } from '#engine/load/lost';
import { AppFacade } from '../facade/AppFacade';
import { NotifyName } from '../facade/NotifyName';
import { gameHooks } from '../hooks';
import { SocketMgr } from '../net/SocketMgr';
import { singleton } from '../singleton';
import { MAIN_CITY, ViewMgr } from './ViewMgr';
import { nameOf, type ViewName, type ViewRef, type With } from './Views';
import { knownView, loadView, viewNames } from './viewSources';
import { whenIdle } from './whenIdle';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The dialog's name. */
    [NotifyName.DIALOG_CLOSE]: string;
  }
}

interface Entry {
  readonly priority: number;
  readonly dialog: ViewRef;
  readonly args: readonly unknown[];
}

/** Dialogs that wait for another one to close, by name. */
const WAITS_FOR: Readonly<Record<string, string>> = {
  LimitGiftDialog: 'ItemRewardDialog',
  BuildingStarPearOrchardDramaEndDialog: 'ItemRewardDialog',
  CdkDialog: 'ItemRewardDialog',
  WishTreeDressDetailDialog: 'ItemRewardDialog',
  LimitLotteryDressDetailDialog: 'ItemRewardDialog',
  BuildingNewStarAuditionExceedDialog: 'BuildingNewStarAuditionFightLoadingView',
};

const isOpen = (view: string): boolean => ViewMgr.it.getMediator(view) !== null;
/** What draws bring goes by the name of all rewards. */
const openAs = (dialog: ViewRef): string => nameOf((typeof dialog === 'string' && knownView(dialog)) || dialog);

/**
 * Puts off what opens by itself while she is on her way into the game, or to a page that an answer opens: that would cover
 * it. True when `show` is called only once she is there. What follows her own taps on a page doesn't wait.
 */
export function comesAfterTheWay(show: () => void, name?: string): boolean {
  const { isTelling } = SocketMgr.it;
  const isOnTheWay = (): boolean =>
    isOpen('LoginView') ||
    isOpen('LoginMainMediator') ||
    (gameHooks.isBusy() && (isTelling || ViewMgr.it.getNameList() === MAIN_CITY));
  if (!isOnTheWay()) return false;
  whenIdle(() => !isOnTheWay(), show, name);
  return true;
}

/** Dialogs that events open, not the player: one after another, the most important first. */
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
  /** It was asked for, and has not opened yet: whatever closes meanwhile, also to make room for it, is another one. */
  private isComing = false;
  /** Their code was lost with the line. */
  private readonly lost = new Set<Entry>();

  constructor() {
    AppFacade.it.listen(this, { [NotifyName.DIALOG_CLOSE]: this.onDialogClose });
  }

  /** Whoever went on from it to a page needs the next one there: else no scene of the story would begin. */
  private get showing(): Entry | null {
    const { opened, isComing } = this;
    return opened && (isComing || !ViewMgr.it.isCovered(openAs(opened.dialog))) ? opened : null;
  }

  push<V extends ViewRef>(dialog: V, ...args: With<V>): void {
    this.pushWithPriority(0, dialog, ...args);
  }

  pushWithPriority<V extends ViewRef>(priority: number, dialog: V, ...args: With<V>): void {
    this.enqueue({ priority, dialog, args });
  }

  private enqueue(entry: Entry): void {
    const queue = this.queues.get(entry.priority);
    if (queue) queue.push(entry);
    else this.queues.set(entry.priority, [entry]);
    this.openNext();
  }

  /** The next one may still be on its way. */
  private get queued(): readonly Entry[] {
    return [...this.queues.values(), this.showing ?? []].flat();
  }

  /** Also by names of dialogs that may come later. */
  isDialogInWaiting(dialogs: readonly (ViewRef | string)[]): boolean {
    const names = this.queued.map(({ dialog }) => nameOf(dialog));
    return dialogs.map(nameOf).some((name) => names.includes(name) || isOpen(name));
  }

  /** Whether one with that subject is open, or waits. */
  tellsOf(dialog: ViewName, subject: number): boolean {
    return this.queued.some(({ dialog: one, args: [args] }) => nameOf(one) === dialog && [args].flat()[0] === subject);
  }

  clearDialog(priority: number): void {
    this.queues.delete(priority);
  }

  clear(): void {
    this.queues.clear();
    this.lost.clear();
    this.opened = null;
    this.isComing = false;
  }

  /** For a dialog that begins to close: ends its turn, unless the dialog itself does so meanwhile. */
  turnOf(name: string): () => void {
    const { showing } = this;
    return () => {
      const isOver = showing && nameOf(showing.dialog) === name && this.showing === showing;
      if (isOver && !this.isComing) this.opened = null;
      this.openNext();
    };
  }

  private onDialogClose(): void {
    if (this.isComing) return;
    this.opened = null;
    this.openNext();
  }

  private openNext(): void {
    if (comesAfterTheWay(() => this.openNext(), 'DialogViewManager')) return;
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
    this.isComing = true;
    try {
      ViewMgr.it.push<any>(dialog, args[0], () => {
        this.isComing = false;
      });
      await ViewMgr.it.idle();
    } catch (error) {
      hooks.failed(error, `opening ${nameOf(dialog)}`);
    }
    // One that can't be opened, or thinks better of it, must not hold up the others.
    if (this.opened !== entry || (!this.isComing && isOpen(openAs(dialog)))) return;
    this.isComing = false;
    const name = nameOf(dialog);
    if (viewNames().includes(name) && !knownView(name)) this.openLater(entry);
    this.onDialogClose();
  }

  /** Nobody could tap for it again: without her first story, a newcomer's guide would never go on. */
  private openLater(entry: Entry): void {
    this.lost.add(entry);
    lost.wishFor({
      isWanted: () => this.lost.has(entry),
      again: async () => {
        if (!(await loadView(nameOf(entry.dialog), true))) return false;
        if (this.lost.delete(entry)) this.enqueue(entry);
        return true;
      },
    });
  }
}

/** Also for one of its kind, which would make room for it unseen. */
function mustWait({ dialog, args }: Entry): boolean {
  const name = nameOf(dialog);
  const others = [WAITS_FOR[name], args.length > 0 && name];
  return others.some((other) => other && isOpen(other) && !ViewMgr.it.isCovered(other));
}
