import type { Driver } from '../../src/boot/driver';

/** What both drivers do alike. */
type Player = { [K in 'views' | 'closeView' | 'settle']: (...args: Parameters<Driver[K]>) => unknown };

/** Closes whatever is open, also the news of what the player may do now. */
export async function toCity(game: Player): Promise<void> {
  const open = async (): Promise<string[]> => ((await game.views()) as string[]).slice(1);
  do {
    for (const view of (await open()).reverse()) await game.closeView(view);
    await game.settle();
  } while ((await open()).length > 0);
}
