import { withPage } from './open';

/** Tests quick changes of clothes on ten figures. Prints how many show the right outfit, and saves a screenshot. */
export const drawFigures = (file: string): Promise<void> =>
  withPage('tools/skeleton/pages/figure.ts', { width: 1700, height: 1640 }, async (page) => {
    await page.screenshot({ path: file });
    console.log(await page.evaluate(() => document.body.dataset.report));
    console.log(file);
  });
