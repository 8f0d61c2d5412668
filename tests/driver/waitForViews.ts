import type { Driver } from '#boot/driver';

/** Methods that both test drivers have: the one for browser pages and the one for Node.js. */
export type DriverMethods<
  K extends 'tap' | 'type' | 'text' | 'views' | 'closeView' | 'settle' | 'advance' | 'isGreeted',
> = {
  [Method in K]: (...args: Parameters<Driver[Method]>) => unknown;
};

/** Dialog that opens when a request has failed, and offers a retry. */
const ERROR_DIALOG = 'CommonAlertDialog';

/** Long timeout: on a new machine, all files that the game loads have to be generated first. */
const TIMEOUT_MS = 90_000;

/** Waits until the open views meet a condition. Throws if an error dialog opens or time runs out. */
export async function waitForViews(
  game: DriverMethods<'text' | 'views' | 'advance'>,
  holds: (views: string[]) => boolean | Promise<boolean>,
): Promise<void> {
  const start = Date.now();
  for (;;) {
    const views = (await game.views()) as string[];
    if (await holds(views)) return;
    if (views.includes(ERROR_DIALOG)) throw new Error(`The game shows an error: ${await game.text(ERROR_DIALOG)}`);
    if (Date.now() - start > TIMEOUT_MS) throw new Error(`Timed out waiting for views. Open views: ${views}`);
    // Wait only for the next frame: skipping game time could make pending requests time out.
    await game.advance(0);
  }
}
