import { expect } from 'vitest';
import type { BrowserDriver } from '../driver/browser';

/** Skips a battle and waits for its result view. Repeats the tap, which skill animations can block. */
export async function skipFight(game: BrowserDriver, result: string): Promise<void> {
  const top = async (): Promise<string | undefined> => (await game.views()).at(-1);
  await expect.poll(() => game.views(), { timeout: 30_000 }).toContain('FightView');
  const skip = async (): Promise<string | undefined> => {
    if (/^Fight(Skill)?View$/.test((await top()) ?? '')) await game.tap('skipBtn');
    await game.settle();
    return top();
  };
  await expect.poll(skip, { timeout: 60_000 }).toBe(result);
}
