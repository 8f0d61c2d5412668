import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { startAtLevel, startTestWorld } from '#world/testing/past';
import { launchOptions } from '../../tools/browser/chromium';
import { clientFileReader } from '../../tools/lib/client';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Address of the shared game server. */
    url: string;
    /** WebSocket addresses of the browsers, one per worker: a browser has only one keyboard focus. */
    browsers: readonly string[];
  }
}

/** Starts the browsers and the game server that all browser tests share. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  // On a new machine this installs Chromium, before any test's timeout starts.
  const { args = [], ...more } = launchOptions();
  // Use the GPU only for the game's canvas. The GPU is emulated, and using it for the rest of the page, too, would
  // double the processor time.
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
  const world = await startTestWorld({ sandboxKey, resources: await clientFileReader() });
  // Start accounts with names such as "dora.12" on level 12, with the matching social rank and renown.
  world.events.prependListener('created', (player) => {
    const [, level] = /\.(\d+)$/.exec(player.record.account) ?? [];
    if (level) startAtLevel(player, Number(level));
    // Start accounts with names such as "dora-6" on level 6, but without any other progress.
    const [, early] = /-(\d+)$/.exec(player.record.account) ?? [];
    if (early) player.record.level = Number(early);
  });
  project.provide('url', world.url);
  return async () => {
    await Promise.all(browsers.map((browser) => browser.close()));
    await world.close();
  };
}
