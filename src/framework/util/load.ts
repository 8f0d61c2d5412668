import { type LoadOptions, loader, type Wanted } from '#engine/load/Loader';
import { Second } from '../constants';
import { pause } from '../time/pause';

const AGAIN = 2 * Second;

/** Never rejects: what can't be had is null. */
export function load<T = any>(path: Wanted | readonly Wanted[], options?: LoadOptions): Promise<T | null> {
  return new Promise((resolve) => {
    loader.load(path, options, resolve as (data: unknown) => void);
  });
}

/**
 * For what nobody can do without: as long as only the line is to blame it is asked for again, and null means that there
 * is none.
 */
export async function loadSurely<T = any>(path: string, get = (): Promise<T | null> => load<T>(path)) {
  for (;;) {
    const data = await get();
    if (data !== null || !loader.isLost(path)) return data;
    await pause(AGAIN);
  }
}
