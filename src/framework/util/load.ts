import { type LoadOptions, loader, type Wanted } from '#engine/load/Loader';

/** Never rejects: what can't be had is null. */
export function load<T = any>(path: Wanted, options?: LoadOptions): Promise<T | null> {
  return new Promise((resolve) => {
    loader.load(path, options, resolve as (data: unknown) => void);
  });
}

/** Whether all of them are there. */
export function loadAll(paths: readonly Wanted[], options?: LoadOptions): Promise<boolean> {
  return new Promise((resolve) => {
    loader.load(paths, options, resolve as (data: unknown) => void);
  });
}
