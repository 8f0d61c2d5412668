import { type LoadOptions, loader, type ResourcePath } from '#engine/load/Loader';
import { Second } from '../constants';
import { pause } from '../time/pause';

const RETRY_PAUSE = 2 * Second;

/** Loads resources. The promise never rejects, but resolves with null if a resource can't be loaded. */
export function load<T = any>(path: ResourcePath | readonly ResourcePath[], options?: LoadOptions): Promise<T | null> {
  return new Promise((resolve) => {
    loader.load(path, options, resolve as (data: unknown) => void);
  });
}

/** Loads a file that the game can't run without. Retries while the connection fails. Null if the file is missing. */
export async function loadWithRetry<T = any>(path: string, get = (): Promise<T | null> => load<T>(path)) {
  for (;;) {
    const data = await get();
    if (data !== null || !loader.isLost(path)) return data;
    await pause(RETRY_PAUSE);
  }
}
