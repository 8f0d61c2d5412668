import { expect, it } from 'vitest';
import { ClassFinder } from './classes';
import { findUnknownNames, PropertyReader } from './properties';
import { expandScenes, readScenes } from './scenes';

it('finds no unknown classes or properties in the scenes of the game', async () => {
  const reader = new PropertyReader(ClassFinder.read());
  const unknown = Object.entries(expandScenes(readScenes())).map(async ([name, scene]) => {
    return (await findUnknownNames(scene, reader)).map((text) => `${name}: ${text}`);
  });
  expect((await Promise.all(unknown)).flat()).toEqual([]);
  const label = { type: 'Label', props: { var: 'lbName', text: 'x', colour: 'red' } };
  const list = { type: 'List', cell: 'game/view/email/item/EmailItme' };
  expect(await findUnknownNames({ children: [label, list] }, reader)).toEqual([
    'lbName (Label) has no property "colour"',
    'unnamed (List): unknown class "game/view/email/item/EmailItme"',
  ]);
});
