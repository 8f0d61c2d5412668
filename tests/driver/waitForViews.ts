import type { Driver } from '#boot/driver';

/** What the drivers of pages and of this process do alike. */
export type Played<K extends 'tap' | 'type' | 'text' | 'views' | 'closeView' | 'settle' | 'advance' | 'isGreeted'> = {
  [Method in K]: (...args: Parameters<Driver[Method]>) => unknown;
};

/** Asks whether to try again when something fails. */
const TROUBLE = 'CommonAlertDialog';

/** A new machine first makes every file that the game loads here. */
const PATIENCE = 90_000;

/** Waits for what servers answer: until the open views are as they should be. */
export async function waitForViews(
  game: Played<'text' | 'views' | 'advance'>,
  holds: (views: string[]) => boolean | Promise<boolean>,
): Promise<void> {
  const start = performance.now();
  for (;;) {
    const views = (await game.views()) as string[];
    if (await holds(views)) return;
    if (views.includes(TROUBLE)) throw new Error(`The way ends: ${await game.text(TROUBLE)}`);
    if (performance.now() - start > PATIENCE) throw new Error(`The way does not end. Open: ${views}`);
    // A frame at a time: answers take real time, and a leap would count as the servers' silence.
    await game.advance(0);
  }
}
