import { expect, it } from 'vitest';
import { parseShotOptions } from './wishes';

it('parses views, taps, the output file and options from the arguments', () => {
  expect(
    parseShotOptions(['ShopView:packs>tab/1>btnRefresh', '--rich', '--day', '5', 'EmailView', '/tmp/x.webp']),
  ).toEqual({
    wishes: [
      { text: 'ShopView:packs>tab/1>btnRefresh', view: 'ShopView:packs', taps: ['tab/1', 'btnRefresh'] },
      { text: 'EmailView', view: 'EmailView', taps: [] },
    ],
    file: '/tmp/x.webp',
    rich: true,
    tall: false,
    day: 5,
  });
});

it.each([[[]], [['x.png']], [['BagView', 'a.png', 'b.png']], [['BagView', '--poor']]])(
  'throws the usage text for invalid arguments: %j',
  (args) => {
    expect(() => parseShotOptions(args)).toThrow('npm run shot -- ShopView');
  },
);
