import { WebSocket } from 'ws';
import { readLaunch, type StartOptions, startGame } from '#boot/startGame';
import { hooks } from '#engine/hooks';
import { runHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import type { World } from '#world/world';
import { isReleased, resourceHeaders } from '../../tools/resources/headless';

const UNRELEASED =
  'is in no release. If a table names it, its column says so, like "str@getItem"; otherwise write its path in full.';

/** Whose page it is. */
const home = { url: '' };
/** What it keeps on the device. */
const kept = new Map<string, string>();

/** The next player finds nothing that others chose here, but that they agreed to the terms. */
export function forgetChoices(): void {
  for (const key of kept.keys()) if (!key.includes('agreeStatement')) kept.delete(key);
}

/** A started client finds the next login in another world. */
export function moveTo({ url }: Pick<World, 'url'>, query = '?guide=1'): void {
  home.url = url;
  Object.assign(globalThis, { location: new URL(query, url) });
}

/** Starts the client in this process, as a page of the world would, up to the login window. Nobody shows her around, unless the query lets them. */
export async function startClient(
  world: Pick<World, 'url'>,
  options?: StartOptions,
  query = '?guide=1',
): Promise<void> {
  moveTo(world, query);
  kept.clear();
  const { fetch } = globalThis;
  Object.assign(globalThis, {
    WebSocket,
    localStorage: {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, value: string) => void kept.set(key, value),
    },
    fetch: (path: string, options?: RequestInit) => fetch(new URL(path, home.url), options),
  });
  runHeadless(loader, async (url) => {
    const path = url.replace(/\?.*/, '');
    if (!(await isReleased(path))) hooks.failed(new Error(`${path} ${UNRELEASED}`), 'resources');
    return resourceHeaders(path);
  });
  readLaunch();
  await startGame(options);
}
