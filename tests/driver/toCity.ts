import type { Played } from './patiently';

/** Closes whatever is open, also the news of what the player may do now. */
export async function toCity(game: Played<'views' | 'closeView' | 'settle'>): Promise<void> {
  const open = async (): Promise<string[]> => ((await game.views()) as string[]).slice(1);
  do {
    for (const view of (await open()).reverse()) await game.closeView(view);
    await game.settle();
  } while ((await open()).length > 0);
}
