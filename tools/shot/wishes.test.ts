import { expect, it } from 'vitest';
import { parseShotOptions } from './wishes';

it('parses views, taps, the output file and options from the arguments', () => {
  const operands = ['ShopView:packs>tab/1>btnRefresh', 'EmailView', '/tmp/x.webp'];
  expect(parseShotOptions(operands, { rich: true, day: '5', host: 'mini' })).toEqual({
    wishes: [
      { text: 'ShopView:packs>tab/1>btnRefresh', view: 'ShopView:packs', taps: ['tab/1', 'btnRefresh'] },
      { text: 'EmailView', view: 'EmailView', taps: [] },
    ],
    file: '/tmp/x.webp',
    rich: true,
    tall: false,
    day: 5,
    host: 'mini',
  });
});

it.each([
  [['x.png'], {}, 'name of a view'],
  [['BagView', 'a.png', 'b.png'], {}, 'one output file'],
  [['BagView'], { day: 'x' }, 'no day'],
  [['BagView'], { host: 'web' }, 'mini'],
])('refuses the arguments %j with the options %j', (operands, options, reason) => {
  expect(() => parseShotOptions(operands, options)).toThrow(reason);
});
