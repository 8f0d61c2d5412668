import { expect, it } from 'vitest';
import { ClassFinder } from './classes';
import { PropertyReader, unknownProps } from './properties';
import { expandScenes, readScenes } from './scenes';

it('finds every property that a scene sets, and no others', async () => {
  const reader = new PropertyReader(ClassFinder.read());
  const unknown = Object.entries(expandScenes(readScenes())).map(async ([name, scene]) => {
    return (await unknownProps(scene, reader)).map((text) => `${name}: ${text}`);
  });
  expect((await Promise.all(unknown)).flat()).toEqual([]);
  const label = { type: 'Label', props: { var: 'lbName', text: 'x', colour: 'red' } };
  expect(await unknownProps({ children: [label] }, reader)).toEqual(['lbName (Label) has no "colour"']);
});
