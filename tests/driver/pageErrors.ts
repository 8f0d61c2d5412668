import type { Page } from 'playwright-core';

/**
 * Calls `hear` for each uncaught error and each console error of a page. Console errors include the URL of their
 * source.
 */
export function onPageError(page: Page, hear: (text: string) => void): void {
  page.on('pageerror', (error) => hear(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') hear(`${message.text()} ${message.location().url}`);
  });
}
