import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BrowserDriver } from '../driver/browser';
import { enter } from '../driver/enter';

let game: BrowserDriver;
beforeAll(async () => {
  game = await BrowserDriver.start(inject('url'));
});
afterAll(() => game.close());

it('takes somebody who has played up to level 12 to her shops, and into the bag', async () => {
  await enter(game, 'erin.12');
  expect(await game.text('MainCityView')).toContain('Lv.');
  await game.open('BagView');
  expect(await game.text('BagView')).toContain('背包');
  await game.tap('btnBack');
  await game.settle();
  expect([await game.views(), game.errors]).toEqual([['MainCityView'], []]);
});
