import { withPage } from './open';

/** Saves a picture of ten figures that have changed clothes, and prints how many wear the right outfit. */
export const drawFigures = (file: string): Promise<void> =>
  withPage('tools/skeleton/pages/figure.ts', { width: 1700, height: 1640 }, async (page) => {
    await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
    console.log(file);
  });
