import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { inject } from 'vitest';
import { Visitor } from './Visitor';

/** Few pixels: they are drawn without a graphics card. */
export const SMALL: BrowserContextOptions = { viewport: { width: 188, height: 334 }, hasTouch: true };
export const PHONE: BrowserContextOptions = {
  viewport: { width: 375, height: 667 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
};

interface Visit {
  readonly address?: string;
  /** One of its own, unless there is one. */
  readonly page?: Page;
  /** Milliseconds between two frames that are drawn. Nobody looks at them, and they cost more than all else. */
  readonly pause?: number;
}

/** How fast time runs while something is awaited. */
const PACE = 6;

/** One that has drawn the game before is quicker. Whoever closes it only ends his own pages. */
export const openBrowser = (): Promise<Browser> =>
  chromium.connect(inject('browsers')[Number(process.env.VITEST_POOL_ID) - 1]!);

export const newPage = async (options = SMALL): Promise<Page> => (await openBrowser()).newPage(options);

/** Opens the game. */
export async function visit({ address = inject('url'), page, pause = 1000 }: Visit = {}): Promise<Visitor> {
  const url = new URL(address);
  url.searchParams.set('pause', `${pause}`);
  url.searchParams.set('pace', `${PACE}`);
  return Visitor.on(page ?? (await newPage()), url.href);
}

/** For a world of one's own: the files of the one that all journeys share, which are made once. */
export async function resources(path: string): Promise<Buffer | null> {
  const answer = await ask(new URL(encodeURI(path), inject('url')));
  return answer.ok ? Buffer.from(await answer.arrayBuffer()) : null;
}

/** On a busy machine the line that a request takes may just have been closed. */
export const ask = (address: URL, options?: RequestInit): Promise<Response> =>
  fetch(address, options).catch(() => fetch(address, options));
