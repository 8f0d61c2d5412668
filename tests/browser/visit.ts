import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { inject } from 'vitest';
import { TestPlayer } from './TestPlayer';

/** Small viewport, since pages are rendered in software. */
export const SMALL_SCREEN: BrowserContextOptions = { viewport: { width: 188, height: 334 }, hasTouch: true };
export const PHONE_SCREEN: BrowserContextOptions = {
  viewport: { width: 375, height: 667 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
};

interface PageOptions {
  readonly address?: string;
  /** Default: a new page with a small viewport. */
  readonly page?: Page;
  /** Minimum milliseconds between two rendered frames. Rendering takes most of the tests' time. */
  readonly pause?: number;
}

/** Speed of the game's clock while the driver waits. */
const CLOCK_SPEED = 6;

/**
 * Connects to the running browser of this test worker, whose caches are warm. Closing the connection closes only its
 * own pages.
 */
export const openBrowser = (): Promise<Browser> =>
  chromium.connect(inject('browsers')[Number(process.env.VITEST_POOL_ID) - 1]!);

export const newPage = async (options = SMALL_SCREEN): Promise<Page> => (await openBrowser()).newPage(options);

/** Opens the game in a browser page and waits until it can be played. */
export async function openGamePage({
  address = inject('url'),
  page,
  pause = 1000,
}: PageOptions = {}): Promise<TestPlayer> {
  const url = new URL(address);
  url.searchParams.set('pause', `${pause}`);
  url.searchParams.set('pace', `${CLOCK_SPEED}`);
  return TestPlayer.on(page ?? (await newPage()), url.href);
}

/** Resources for a test's own game server, taken from the shared one, which has generated them already. */
export async function resources(path: string): Promise<Buffer | null> {
  const answer = await ask(new URL(encodeURI(path), inject('url')));
  return answer.ok ? Buffer.from(await answer.arrayBuffer()) : null;
}

/** Retries once: on a busy machine the server may have just closed the reused connection. */
export const ask = (address: URL, options?: RequestInit): Promise<Response> =>
  fetch(address, options).catch(() => fetch(address, options));
