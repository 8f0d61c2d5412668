import { WebSocket } from 'ws';
import { readLaunchParams, type StartOptions, startGame } from '#boot/startGame';
import { hooks } from '#engine/hooks';
import { makeHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import type { World } from '#world/world';
import { headlessResource, isReleasedFile } from '../../tools/resources/headless';

const UNRELEASED =
  'is not part of a release. If a design table refers to it, declare the column like "str@getItem". Otherwise write the complete path in the code.';

/** Address of the simulated page. */
const pageLocation = { url: '' };
/** Content of the simulated `localStorage`. */
const storedItems = new Map<string, string>();

/** Clears the simulated `localStorage`, but keeps the player's consent to the terms. */
export function clearLocalStorage(): void {
  for (const key of storedItems.keys()) if (!key.includes('agreeStatement')) storedItems.delete(key);
}

/** Sets the page's address, so that a running client uses this server for its next login. */
export function setPageAddress({ url }: Pick<World, 'url'>, query = '?guide=1'): void {
  pageLocation.url = url;
  Object.assign(globalThis, { location: new URL(query, url) });
}

/** Starts the client in Node.js and opens the login window. The default `query` turns off the beginner's guide. */
export async function startClient(
  world: Pick<World, 'url'>,
  options?: StartOptions,
  query = '?guide=1',
): Promise<void> {
  setPageAddress(world, query);
  storedItems.clear();
  const { fetch } = globalThis;
  Object.assign(globalThis, {
    WebSocket,
    localStorage: {
      getItem: (key: string) => storedItems.get(key) ?? null,
      setItem: (key: string, value: string) => void storedItems.set(key, value),
    },
    fetch: (path: string, options?: RequestInit) => fetch(new URL(path, pageLocation.url), options),
  });
  makeHeadless(loader, async (url) => {
    const path = url.replace(/\?.*/, '');
    if (!(await isReleasedFile(path))) hooks.failed(new Error(`${path} ${UNRELEASED}`), 'resources');
    return headlessResource(path);
  });
  readLaunchParams();
  await startGame(options);
}
