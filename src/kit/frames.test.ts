/*
 * Builds views from the JSON sources of the shells and bodies, fills their lists and checks that
 * the list's box stays inside the view once the layout has settled.
 */
import { readFileSync } from 'node:fs';
import { beforeAll, expect, it } from 'vitest';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { buildNode } from '#engine/scene/build';
import type { List } from '#engine/ui/List';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { expandSource } from '../../tools/ui/expandSource';
import type { SceneSource } from '../../tools/ui/source';

const frame = (name: string): SceneSource => JSON.parse(readFileSync(`src/kit/${name}.json`, 'utf8'));

const CELL = { type: 'Box', props: { width: 120, height: 90 } };

beforeAll(setUpViews);

// Three shells times two bodies give six cases.
it.each(['page', 'dialog', 'popup'].flatMap((shell) => ['list', 'grid'].map((body) => [shell, body])))(
  'keeps a long list within the bounds of a %s with a %s body',
  async (shell, body) => {
    const scene = expandSource({ shell, body, cell: CELL }, frame);
    const view = stage.addChild(buildNode(scene)) as Node & { list: List };
    view.list.array = Array.from({ length: 60 }, (_, i) => i);
    await driver.settle();
    // The list may be nested in other nodes, so its top edge is converted to the view's
    // coordinates by way of global ones.
    const top = view.globalToLocal(view.list.localToGlobal({ x: 0, y: 0 })).y;
    // A list without cells could pass the bounds check too.
    expect(view.list.cells.length).toBeGreaterThan(3);
    expect([top > 0, top + view.list.height <= view.height]).toEqual([true, true]);
    view.destroy();
  },
);
