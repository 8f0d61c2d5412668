import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import type { Actor } from './Actor';
import { type BaseBehavior, EBehaviorType } from './behaviors';

/** Starts an actor's behaviours and keeps track of the latest one. */
export class BehaviorManager {
  private current: BaseBehavior | null = null;

  constructor(private readonly owner: Actor) {}

  get curType(): EBehaviorType | null {
    return this.current?.type ?? null;
  }

  /**
   * Starts a behaviour, unless the latest one is of the same type and still running. Behaviours of other types keep
   * running.
   */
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

  /** Stops the current behaviour without sending the `BehaviorFinish` notification. */
  clear(): void {
    this.current?.clear();
    this.current = null;
  }
}
