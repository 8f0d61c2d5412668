import { withPage } from './skeleton/pages/open';

/** Measures the time per frame with a walking crowd: `node tools/run.mjs walkers [screenshot.png]`. */
export const run = ([file]: readonly string[] = []): Promise<void> =>
  withPage('tools/skeleton/pages/walkers.ts', { width: 1540, height: 800 }, async (page) => {
    if (file) await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
  });
