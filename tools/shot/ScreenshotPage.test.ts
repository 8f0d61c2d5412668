import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { ScreenshotPage } from './ScreenshotPage';

it('closes all popups before a screenshot, including those that open one after another', async () => {
  const views = ['MainCityView', 'FirstDialog'];
  const queue = ['SecondDialog', 'ThirdDialog'];
  // The screenshot contains the name of the view on top.
  const camera: Record<string, (...args: string[]) => unknown> = {
    views: () => [...views],
    closeView: (view) => views.splice(views.indexOf(view!), 1, ...queue.splice(0, 1)),
    settle: () => {},
    picture: () => `data:image/png;base64,${btoa(views.at(-1)!)}`,
  };
  const evaluate = async (_: unknown, [method, args]: [string, string[]]) => camera[method]!(...args);
  const page = { on: () => {}, evaluate } as unknown as Page;
  const studio: ScreenshotPage = Reflect.construct(ScreenshotPage, [page]);
  const { png, errors } = await studio.picture({ text: 'MainCityView', view: 'MainCityView', taps: [] });
  expect([png.toString(), errors]).toEqual(['MainCityView', []]);
});
