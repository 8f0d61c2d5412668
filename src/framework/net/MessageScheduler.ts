/** Runs a function in a new task of the event loop, after all pending promise callbacks. */
export const runInNextTask = (act: () => void): void => void (globalThis.setImmediate ?? setTimeout)(act);

/**
 * Handles server messages one by one: code that awaits a response finishes before the next message is handled. Needed
 * outside of browsers, where several messages can arrive in the same task.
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

  /** Delays all messages that still arrive in the current task. Each of them is handled in a new task. */
  hold(): void {
    this.isHeld = true;
    queueMicrotask(() => {
      this.isHeld = false;
    });
  }
}
