import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import { enter } from '#tests/driver/enter';
import { startClient } from '#tests/driver/game';
import { driver } from '#tests/driver/headless';
import { setRichStart, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import type { ActorIndustry } from './ActorIndustry';
import { Customers } from './Customers';
import type { IndustryScene } from './createRoomClass';

const MINUTES = 5;
/**
 * Maximum number of seconds that a customer may need for one step of a visit, such as walking through the whole shop.
 */
const PATIENCE = 40;

let world: World;
const errors = vi.spyOn(console, 'error');

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startTestWorld();
  setRichStart(world);
  await startClient(world);
  await enter(driver);
});
afterAll(() => world.close());

const PICTURES = /furniture\/|shopper\/|industry/;

const room = () => ViewMgr.it.getMediator('IndustryMain')!.ui.panel.getChildAt(0) as IndustryScene;
const people = () => room().findScript(Customers)!.people;

it.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'simulates shop %i for five minutes without errors or leaks',
  async (shop) => {
    await driver.open('IndustryMain', [shop]);
    await driver.closeView('IndustryMain');
    await driver.settle();
    const before = clock.count;
    const made = vi.spyOn(ActorFactory, 'createActor');
    errors.mockClear();

    await driver.open('IndustryMain', [shop]);
    await driver.settle();
    const since = new Map<ActorIndustry, readonly [step: unknown, second: number]>();
    const seen = new Set<number>();
    for (let second = 0; second < MINUTES * 60; second++) {
      for (let frame = 0; frame < 20; frame++) clock.step(50);
      // Let the server answer. Otherwise, the client would reconnect, and end the session after a while.
      await new Promise(setImmediate);
      if (second % 10 === 0) await loader.idle();
      const customers = people();
      const taken = [...room()._posDict.values()].flat().flatMap(({ exist }) => exist || []);
      expect(new Set(taken).size).toBe(taken.length);
      expect(customers.map(({ vo }) => vo!.uniqueId)).toEqual(expect.arrayContaining(taken));
      for (const one of customers) {
        const [step, from] = since.get(one) ?? [];
        if (!since.has(one) || step !== one.vo!.data) since.set(one, [one.vo!.data, second]);
        else expect(second - from!, `${one.vo!.refId} at ${one.x},${one.y}, step ${step}`).toBeLessThan(PATIENCE);
        seen.add(one.vo!.refId);
      }
    }
    expect(since.size).toBeGreaterThan(20);
    expect(seen.size).toBe(6);
    expect(errors).not.toHaveBeenCalled();

    await driver.closeView('IndustryMain');
    await driver.settle();
    expect(loader.paths.filter((path) => PICTURES.test(path))).toEqual([]);
    // Badges are updated with a delay: wait for their timers to end.
    await driver.until(() => clock.count <= before);
    expect(made.mock.results.filter(({ value }) => !value.destroyed)).toEqual([]);
  },
  120_000,
);

it("removes a shop's customers while another view covers the shop", async () => {
  const live = async (seconds: number): Promise<void> => {
    for (let frame = 0; frame < seconds * 20; frame++) clock.step(50);
    await loader.idle();
  };
  await driver.open('IndustryMain', [1]);
  await driver.settle();
  await live(10);
  const customers = people();
  expect(customers.length).toBeGreaterThan(0);
  await driver.open('BagView');
  await live(10);
  expect(people()).toEqual([]);
  expect(customers.every(({ destroyed }) => destroyed)).toBe(true);
  await driver.closeView('BagView');
  await driver.settle();
  await live(10);
  expect(people().length).toBeGreaterThan(0);
});

it('switches between shops with the arrows, also from the first to the last', async () => {
  const { ui } = ViewMgr.it.getMediator('IndustryMain')!;
  const names: string[] = [];
  for (const arrow of ['imgLeftArrow', 'imgRightArrow', 'imgRightArrow']) {
    vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(1_000_000 * (names.length + 1));
    await driver.tap(arrow);
    names.push(ui.lblName.text);
  }
  expect(names).toEqual(['百货行', '霓裳坊', '珠玉阁']);
  expect(ui.panel.numChildren).toBe(1);
});
