import { afterAll, beforeAll, expect, it } from 'vitest';
import { runAllActivities, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { benchLimits } from '../../tools/bench/benchLimits';
import { firstScriptBytes } from '../../tools/bench/firstScripts';
import { Instruments } from '../../tools/bench/Instruments';
import { enter } from '../driver/enter';
import type { TestPlayer } from './TestPlayer';
import { connectToBrowser, openGamePage, resources, SMALL_SCREEN } from './visit';

const MAX_VIEWS = 24;

let game: TestPlayer;
let world: World;
let instruments: Instruments;
// Open all activities, which normally run only on some days, so that their views have content.
const end = runAllActivities();
beforeAll(async () => {
  world = await startTestWorld({ resources });
  const browser = await connectToBrowser();
  const page = await browser.newPage(SMALL_SCREEN);
  instruments = await Instruments.attach(page);
  // Draw only on request (`game.draw`), so that the draw calls of each view can be counted.
  game = await openGamePage({ page, address: world.url, pause: 1e9 });
  await enter(game, 'bela');
});
afterAll(async () => {
  end();
  await game.close();
  await world.close();
});

it('keeps the scripts for the first screen within their size limit', async () => {
  expect((await firstScriptBytes()) / 1000).toBeLessThan(benchLimits.scriptKB.limit);
});

it('keeps the draw calls of views within their limits', async () => {
  const views = await game.allViews();
  const step = Math.ceil(views.length / MAX_VIEWS);
  const calls: Record<string, number> = {};
  for (const view of views.filter((_, i) => i % step === 0)) {
    await game.open(view);
    await game.settle();
    // Drawing a text for the first time requests its font. Wait for the font before measuring.
    await game.draw();
    await game.settle();
    await game.draw();
    calls[view] = await instruments.drawCallsOf(game.draw);
    for (const open of await game.views()) await game.closeView(open);
  }
  const sorted = Object.values(calls).sort((a, b) => a - b);
  expect(sorted[sorted.length >> 1], JSON.stringify(calls)).toBeLessThanOrEqual(benchLimits.drawCalls.limit);
  expect(sorted[Math.floor(sorted.length * 0.95)], JSON.stringify(calls)).toBeLessThanOrEqual(
    benchLimits.manyDrawCalls.limit,
  );
});
