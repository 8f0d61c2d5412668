import { type DriverMethods, waitForViews } from './waitForViews';

/** Closes all views above the main city, including popups that open after them. */
export async function returnToCity(game: DriverMethods<'views' | 'closeView' | 'settle'>): Promise<void> {
  const open = async (): Promise<string[]> => ((await game.views()) as string[]).slice(1);
  do {
    for (const view of (await open()).reverse()) await game.closeView(view);
    await game.settle();
  } while ((await open()).length > 0);
}

/** Closes the popups that open one after another after a login. Returns when no more will open. */
export async function closeGreetings(
  game: DriverMethods<'text' | 'views' | 'closeView' | 'settle' | 'advance' | 'isGreeted'>,
): Promise<void> {
  const isGreeted = async (): Promise<boolean> => (await game.isGreeted()) as boolean;
  do {
    await returnToCity(game);
    await waitForViews(game, async (views) => views.length > 1 || isGreeted());
  } while (!(await isGreeted()));
}
