import { urgentRequests } from './Requests';

/** Downloads of code files by URL. Null for files that the page itself loaded. */
const files = new Map<string, Promise<unknown> | null>();

/** Downloads files with retries before importing them: Chromium never repeats an `import()` that has failed. */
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
    if (!(await urgentRequests.get({ url, priority: 0 }))) throw new Error(`${url} is missing`);
  } catch (error) {
    files.delete(url);
    throw error;
  }
}
