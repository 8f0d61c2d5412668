import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { inject } from 'vitest';
import { TestPlayer } from './TestPlayer';

/** Small viewport, which saves time: the tests' browsers render in software. */
export const SMALL_SCREEN: BrowserContextOptions = { viewport: { width: 188, height: 334 }, hasTouch: true };
export const PHONE_SCREEN: BrowserContextOptions = {
  viewport: { width: 375, height: 667 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
};

interface PageOptions {
  readonly address?: string;
  /** Page in which the game opens. By default, a new page with a small viewport. */
  readonly page?: Page;
  /** Minimum milliseconds between two rendered frames. Higher values make tests faster, since rendering is slow. */
  readonly pause?: number;
}

/** Factor by which game time runs faster than real time while the driver waits. */
const CLOCK_SPEED = 6;

/** Connects to this test worker's running browser. Closing the connection closes only the pages it opened. */
export const connectToBrowser = (): Promise<Browser> =>
  chromium.connect(inject('browsers')[Number(process.env.VITEST_POOL_ID) - 1]!);

/** Opens an empty browser page, with a small viewport by default. */
export const newPage = async (options = SMALL_SCREEN): Promise<Page> => (await connectToBrowser()).newPage(options);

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

/** Reads a resource from the shared test server, so that a test's own server needn't generate it again. */
export async function resources(path: string): Promise<Buffer | null> {
  const answer = await ask(new URL(encodeURI(path), inject('url')));
  return answer.ok ? Buffer.from(await answer.arrayBuffer()) : null;
}

/** Like `fetch`, but retries once if the connection fails: a busy server may have closed a reused connection. */
export const ask = (address: URL, options?: RequestInit): Promise<Response> =>
  fetch(address, options).catch(() => fetch(address, options));
