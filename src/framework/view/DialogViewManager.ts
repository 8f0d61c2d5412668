import { hooks } from '#engine/hooks';
import { EventCenter } from '../facade/EventCenter';
import { NotifyName } from '../facade/NotifyName';
import { single } from '../single';
import type { ViewClass } from './BaseMediator';
import { ViewMgr } from './ViewMgr';

interface Entry {
  readonly dialog: ViewClass;
  readonly args: readonly unknown[];
}

/** Dialogs that wait for another one to close, by name. */
const WAITS_FOR: Readonly<Record<string, string>> = {
  LimitGiftDialog: 'ItemRewardDialog',
  BuildingStarPearOrchardDramaEndDialog: 'ItemRewardDialog',
  CdkDialog: 'ItemRewardDialog',
  BuildingNewStarAuditionExceedDialog: 'BuildingNewStarAuditionFightLoadingView',
};

/** Dialogs that events open, not the player: one after another, the most important first. */
export class DialogViewManager {
  static readonly PriorityTalentRecruitEffect = 10;
  static readonly PriorityTalentActiveBC = 9;
  static readonly PriorityTalentRecruitResult = 8;
  static readonly PriorityWishTreeDressDetail = 1;
  static readonly PriorityLimitGift = -2;

  static ins(): DialogViewManager {
    return single(this);
  }

  private readonly queues = new Map<number, Entry[]>();
  private showing: Entry | null = null;

  constructor() {
    EventCenter.ED.on(NotifyName.DIALOG_CLOSE, this, this.onDialogClose);
  }

  push(dialog: ViewClass, ...args: unknown[]): void {
    this.pushWithPriority(0, dialog, ...args);
  }

  pushWithPriority(priority: number, dialog: ViewClass, ...args: unknown[]): void {
    const queue = this.queues.get(priority);
    if (queue) queue.push({ dialog, args });
    else this.queues.set(priority, [{ dialog, args }]);
    this.openNext();
  }

  isDialogInWaiting(dialogs: readonly ViewClass[]): boolean {
    const queued = [...this.queues.values()].flat();
    return dialogs.some((d) => queued.some((entry) => entry.dialog === d) || ViewMgr.it.getMediator(d.NAME) !== null);
  }

  clearDialog(priority: number): void {
    this.queues.delete(priority);
  }

  clear(): void {
    this.queues.clear();
    this.showing = null;
  }

  /** For a dialog that begins to close: ends its turn, unless the dialog itself does so meanwhile. */
  turnOf(name: string): () => void {
    const { showing } = this;
    return () => {
      if (showing?.dialog.NAME === name && this.showing === showing) this.onDialogClose();
    };
  }

  private onDialogClose(): void {
    this.showing = null;
    this.openNext();
  }

  private openNext(): void {
    const priorities = [...this.queues.keys()].sort((a, b) => b - a);
    for (const priority of priorities) {
      if (this.showing) return;
      const queue = this.queues.get(priority)!;
      const entry = queue[0];
      if (!entry || mustWait(entry.dialog)) continue;
      queue.shift();
      this.open(entry);
    }
  }

  private open(entry: Entry): void {
    const { dialog, args } = entry;
    this.showing = entry;
    try {
      ViewMgr.it.push(dialog, ...(args as [unknown?, (() => void)?]));
    } catch (error) {
      hooks.failed(error, `opening ${dialog.NAME}`);
      this.onDialogClose();
    }
  }
}

function mustWait(dialog: ViewClass): boolean {
  const other = WAITS_FOR[dialog.NAME];
  return other !== undefined && ViewMgr.it.getMediator(other) !== null;
}
