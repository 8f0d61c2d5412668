import { expect, it } from 'vitest';
import { ClassFinder } from './classes';
import { everyNode } from './generate';
import { PropertyReader } from './properties';
import { expandScenes, readScenes } from './scenes';

const ALWAYS = ['var', 'name'];

it('finds every property that a scene sets', async () => {
  const reader = new PropertyReader(await ClassFinder.read());
  expect((await reader.of({ type: 'Label' })).get('text')).toBe('string | number');
  const unknown = new Set<string>();
  for (const [scene, root] of Object.entries(expandScenes(await readScenes()))) {
    for (const node of everyNode(root)) {
      const known = await reader.of(node);
      for (const key of Object.keys(node.props ?? {})) {
        if (!known.has(key) && !ALWAYS.includes(key)) unknown.add(`${scene}: ${node.use ?? node.type} has no "${key}"`);
      }
      for (const { use, props = {} } of node.scripts ?? []) {
        const fields = await reader.ofScript(use);
        for (const key of Object.keys(props))
          if (fields && !fields.has(key)) unknown.add(`${scene}: ${use} has no "${key}"`);
      }
    }
  }
  expect([...unknown]).toEqual([]);
});
