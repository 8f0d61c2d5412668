import type { Page } from 'playwright-core';

/** Hears what nobody on a page caught, and what it writes as an error, with its address. */
export function onPageError(page: Page, hear: (text: string) => void): void {
  page.on('pageerror', (error) => hear(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') hear(`${message.text()} ${message.location().url}`);
  });
}
