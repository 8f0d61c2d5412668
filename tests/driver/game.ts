import { WebSocket } from 'ws';
import { runHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import { readLaunch, startGame } from '../../src/boot/startGame';
import { resourceHeaders } from '../../tools/resources/headless';
import type { World } from '../../world/world';

/** Starts the client in this process, as a page of the world would, up to the login window. */
export async function startClient(world: World): Promise<void> {
  const kept = new Map<string, string>();
  const { fetch } = globalThis;
  Object.assign(globalThis, {
    WebSocket,
    location: new URL(world.url),
    localStorage: {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, value: string) => void kept.set(key, value),
    },
    fetch: (path: string, options?: RequestInit) => fetch(new URL(path, world.url), options),
  });
  runHeadless(loader, (path) => resourceHeaders(path.replace(/\?.*/, '')));
  readLaunch();
  await startGame();
}
