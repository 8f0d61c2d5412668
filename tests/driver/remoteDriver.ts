import type { Page } from 'playwright-core';
import type { Driver } from '#boot/driver';

/** Asynchronous version of `T`, for tests in Node.js that call the methods of `T` on a browser page. */
export type Remote<T> = {
  [K in keyof T]: T[K] extends (...args: infer A) => infer R ? (...args: A) => Promise<Awaited<R>> : never;
};

/** Calls the methods of the driver that the game provides as `window.driver` on the page. */
export const remoteDriver = <T extends Driver>(page: Page): Remote<T> =>
  new Proxy({} as Remote<T>, {
    get:
      (_, method: string) =>
      (...args: unknown[]) =>
        page.evaluate(
          ([method, args]) =>
            (window.driver as unknown as Record<string, (...args: unknown[]) => unknown>)[method]!(...args),
          [method, args] as const,
        ),
  });
