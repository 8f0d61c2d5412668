import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { givePast, startTestWorld } from '#world/testing/past';
import { launchOptions } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';

declare module 'vitest' {
  export interface ProvidedContext {
    /** The address of the game. */
    url: string;
    /** The addresses of as many browsers as there are files at once: each has only one keyboard. */
    browsers: readonly string[];
  }
}

/** All journeys play in one world, which lives as long as they do. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  // A new machine installs it now, once, and not while the journeys' time runs.
  const { args = [], ...more } = launchOptions();
  // Only the game needs a graphics card: to imitate one for the page around it, too, costs as much again.
  const options = { ...more, args: [...args, '--disable-gpu-compositing'], host: '127.0.0.1' };
  const atOnce = Array.from({ length: Number(project.vitest.config.maxWorkers) });
  const browsers = await Promise.all(atOnce.map(() => chromium.launchServer(options)));
  project.provide(
    'browsers',
    browsers.map((browser) => browser.wsEndpoint()),
  );
  process.env.VITE_MINI_GAME_APP_KEY = 'a-key-that-nobody-may-read';
  const sandboxKey = 'pays-without-money';
  process.env.VITE_SANDBOX_KEY = sandboxKey;
  const world = await startTestWorld({ sandboxKey, resources: await clientFiles() });
  // Who is called "dora.12" begins on level 12.
  world.events.prependListener('created', (player) => {
    const [, level] = /\.(\d+)$/.exec(player.record.account) ?? [];
    if (level) givePast(player, Number(level));
    // And who is called "dora-6" begins on level 6, but with nothing else.
    const [, early] = /-(\d+)$/.exec(player.record.account) ?? [];
    if (early) player.record.level = Number(early);
  });
  project.provide('url', world.url);
  return async () => {
    await Promise.all(browsers.map((browser) => browser.close()));
    await world.close();
  };
}
