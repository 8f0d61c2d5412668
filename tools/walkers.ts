import { withPage } from './skeleton/pages/open';

/**
 * Prints how much time a frame with a crowd on a map takes, and can save a screenshot: `node tools/run.mjs walkers
 * [picture.png]`.
 */
export const run = ([file]: readonly string[] = []): Promise<void> =>
  withPage('tools/skeleton/pages/walkers.ts', { width: 1540, height: 800 }, async (page) => {
    if (file) await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
  });
