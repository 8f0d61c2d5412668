import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import type { Actor } from './Actor';
import { type BaseBehavior, EBehaviorType } from './behaviors';

/** One behaviour at a time. */
export class BehaviorManager {
  private current: BaseBehavior | null = null;

  constructor(private readonly owner: Actor) {}

  get curType(): EBehaviorType | null {
    return this.current?.type ?? null;
  }

  /** Starts it, unless one of its type is still running. One of another type goes on beside it to its own end. */
  add(behavior: BaseBehavior): void {
    if (this.owner.destroyed) return;
    if (this.current?.isFinish) this.current = null;
    if (this.current?.type === behavior.type) {
      GameLog.debug(Language.m21 + EBehaviorType[behavior.type]);
      return;
    }
    this.current = behavior;
    behavior.start(this.owner);
  }

  /** Ends the behaviour without a word. */
  clear(): void {
    this.current?.clear();
    this.current = null;
  }
}
