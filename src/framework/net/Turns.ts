/** In a turn of its own. Before any timer where that can be had: what came at once is also over at once. */
export const soon = (act: () => void): void => void (globalThis.setImmediate ?? setTimeout)(act);

/**
 * Lets whoever awaits an answer go on before anything newer is heard. Browsers bring each message in a turn of its own;
 * other hosts hand over several at once, and an old answer would then overwrite the news that came after it.
 */
export class Turns {
  private waiting = 0;
  private isHeld = false;

  take(event: () => void): void {
    if (!this.isHeld && this.waiting === 0) {
      event();
      return;
    }
    this.waiting++;
    soon(() => {
      this.waiting--;
      event();
    });
  }

  /** All that comes in this turn waits for one of its own. */
  hold(): void {
    this.isHeld = true;
    queueMicrotask(() => {
      this.isHeld = false;
    });
  }
}
