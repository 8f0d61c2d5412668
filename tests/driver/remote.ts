import type { Page } from 'playwright-core';
import type { Driver } from '#boot/driver';

/** The same methods, called from outside the page. */
export type Remote<T> = {
  [K in keyof T]: T[K] extends (...args: infer A) => infer R ? (...args: A) => Promise<Awaited<R>> : never;
};

/** The driver that the game put on its page. */
export const remote = <T extends Driver>(page: Page): Remote<T> =>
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
