import { WebSocket } from 'ws';
import { hooks } from '#engine/hooks';
import { runHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import { readLaunch, type StartOptions, startGame } from '../../src/boot/startGame';
import { isReleased, resourceHeaders } from '../../tools/resources/headless';
import type { World } from '../../world/world';

const UNRELEASED =
  'is in no release. If a table names it, its column says so, like "str@getItem"; otherwise write its path in full.';

/** Starts the client in this process, as a page of the world would, up to the login window. Nobody shows her around, unless the query lets them. */
export async function startClient(
  world: Pick<World, 'url'>,
  options?: StartOptions,
  query = '?guide=1',
): Promise<void> {
  const kept = new Map<string, string>();
  const { fetch } = globalThis;
  Object.assign(globalThis, {
    WebSocket,
    location: new URL(query, world.url),
    localStorage: {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, value: string) => void kept.set(key, value),
    },
    fetch: (path: string, options?: RequestInit) => fetch(new URL(path, world.url), options),
  });
  runHeadless(loader, async (url) => {
    const path = url.replace(/\?.*/, '');
    if (!(await isReleased(path))) hooks.failed(new Error(`${path} ${UNRELEASED}`), 'resources');
    return resourceHeaders(path);
  });
  readLaunch();
  await startGame(options);
}
