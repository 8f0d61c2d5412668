import type { Driver } from '#boot/driver';

/** Methods that the drivers for browser pages and for this process have in common. */
export type Played<K extends 'tap' | 'type' | 'text' | 'views' | 'closeView' | 'settle' | 'advance' | 'isGreeted'> = {
  [Method in K]: (...args: Parameters<Driver[Method]>) => unknown;
};

/** Opens when a request fails, and offers a retry. */
const TROUBLE = 'CommonAlertDialog';

/** On a new machine, all files that the game loads have to be generated first. */
const PATIENCE = 90_000;

/** Waits until the open views meet a condition. Throws if an error dialog opens or time runs out. */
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
    // Advance frame by frame: responses take real time, and a larger step would count as a server timeout.
    await game.advance(0);
  }
}
