import { withPage } from './open';

/** Lets ten figures change clothes many times. Saves a screenshot, and prints how many wear their last outfit. */
export const drawFigures = (file: string): Promise<void> =>
  withPage('tools/skeleton/pages/figure.ts', { width: 1700, height: 1640 }, async (page) => {
    await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
    console.log(file);
  });
