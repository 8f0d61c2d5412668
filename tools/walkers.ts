import { withPage } from './skeleton/pages/open';

/**
 * Measures the time per frame while a crowd walks on a map. Can also save a screenshot: `node tools/run.mjs walkers
 * [picture.png]`.
 */
export const run = ([file]: readonly string[] = []): Promise<void> =>
  withPage('tools/skeleton/pages/walkers.ts', { width: 1540, height: 800 }, async (page) => {
    if (file) await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
  });
