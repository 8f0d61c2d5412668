import type { Page } from 'playwright-core';

/** Reports uncaught errors and console errors of a page, the latter with their address. */
export function onPageError(page: Page, hear: (text: string) => void): void {
  page.on('pageerror', (error) => hear(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') hear(`${message.text()} ${message.location().url}`);
  });
}
