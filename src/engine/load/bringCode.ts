import { urgent } from './Requests';

/** Files of code that the page has, or that are on their way. */
const files = new Map<string, Promise<unknown> | null>();

/**
 * Brings all files that some code needs before the browser reads it. Chromium never asks again for a module that the
 * line has lost: until the page is loaded anew, whatever needs it would stay closed.
 */
export async function bringCode<T>(read: () => Promise<T>, names: readonly string[] = [], from = ''): Promise<T> {
  if (files.size === 0) for (const { href } of pageCode()) files.set(href, null);
  await Promise.all(names.map((name) => bring(new URL(name, from).href)));
  return read();
}

const pageCode = (): URL[] =>
  [...document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script, link')].map(
    ({ src, href }) => new URL(src || href, document.baseURI),
  );

function bring(url: string): Promise<unknown> | null {
  if (!files.has(url)) files.set(url, download(url));
  return files.get(url)!;
}

async function download(url: string): Promise<void> {
  try {
    if (!(await urgent.get({ url, priority: 0 }))) throw new Error(`${url} is missing`);
  } catch (error) {
    files.delete(url);
    throw error;
  }
}
