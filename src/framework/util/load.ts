import { type LoadOptions, loader, type Wanted } from '#engine/load/Loader';

/** Never rejects: what can't be had is null. */
export function load<T = any>(path: Wanted | readonly Wanted[], options?: LoadOptions): Promise<T | null> {
  return new Promise((resolve) => {
    loader.load(path, options, resolve as (data: unknown) => void);
  });
}
