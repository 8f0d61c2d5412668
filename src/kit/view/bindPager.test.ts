import { expect, it } from 'vitest';
import { Node } from '#engine/Node';
import { bindPager } from './bindPager';

it('shows the next or previous item even if the list has changed', () => {
  const ui = Object.assign(new Node(), { btnLeft: new Node(), btnRight: new Node() });
  let pets = ['hen', 'cat', 'dog', 'deer'];
  const seen: string[] = [];
  const pages = bindPager(
    ui,
    () => pets,
    (pet) => seen.push(pet),
    { isRound: true },
  );
  pages.go('cat');
  pets = ['cat', 'dog', 'deer'];
  ui.btnRight.event('click');
  ui.btnLeft.event('click');
  ui.btnLeft.event('click');
  expect(seen).toEqual(['cat', 'dog', 'cat', 'deer']);
  pages.go('cat');
  pets = ['dog', 'deer'];
  ui.btnRight.event('click');
  expect(seen.at(-1)).toBe('dog');
});
