/** Runs a function in a task of its own: with `setImmediate`, which comes before timers, or else with `setTimeout`. */
export const runInNextTask = (act: () => void): void => void (globalThis.setImmediate ?? setTimeout)(act);

/**
 * Lets code that awaits a response finish before newer messages are handled. Browsers deliver each message in its own
 * task. Other hosts deliver several at once, and an old response would then overwrite newer data.
 */
export class MessageScheduler {
  private waiting = 0;
  private isHeld = false;

  take(event: () => void): void {
    if (!this.isHeld && this.waiting === 0) {
      event();
      return;
    }
    this.waiting++;
    runInNextTask(() => {
      this.waiting--;
      event();
    });
  }

  /** Postpones all further messages of the current task, each to a task of its own. */
  hold(): void {
    this.isHeld = true;
    queueMicrotask(() => {
      this.isHeld = false;
    });
  }
}
