import type { Page } from 'playwright-core';

/** Calls `hear` with the text of each uncaught error and console error on a page. */
export function onPageError(page: Page, hear: (text: string) => void): void {
  page.on('pageerror', (error) => hear(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') hear(`${message.text()} ${message.location().url}`);
  });
}
