import { describe, expect, it } from 'vitest';
import { expandSource } from './expandSource';
import type { SceneSource } from './source';

const scenes: Record<string, SceneSource> = {
  'frame/page': {
    params: { title: '', counters: [] },
    type: 'View',
    children: [
      { type: 'Label', var: 'titleName', text: '{title}' },
      { part: 'help', type: 'Button', var: 'btnTips' },
      { part: 'counters', type: 'Box', left: '{counters.0}', right: '{counters.1}' },
      { slot: 'body' },
      { slot: 'foot', children: [{ type: 'Label', text: 'nothing below' }] },
    ],
  },
  'frame/list': {
    params: { columns: 1, cell: '' },
    type: 'Box',
    left: 0,
    top: 0,
    children: [{ type: 'List', var: 'list', repeatX: '{columns}', skin: '{surface}/x', cell: '{cell}' }],
  },
  'frame/price': {
    use: 'kit/Price',
    params: { size: 40 },
    children: [{ type: 'Label', var: 'lbCount', fontSize: '{size}' }],
  },
  'frame/row': { type: 'View', children: [{ slot: 'lines' }, { part: 'more', type: 'Button', var: 'btnMore' }] },
  'frame/offer': {
    shell: 'row',
    use: 'kit/Offer',
    params: { big: 30 },
    lines: [{ type: 'Label', var: 'lbName' }, { frame: 'price', var: 'cost', size: '{big}' }, { slot: 'below' }],
  },
  'bag/Bag': { shell: 'page', title: '背包', body: 'list', cell: 'a/Cell', names: { list: 'listItem' } },
};
const lookup = (name: string): SceneSource | null => scenes[name] ?? null;
const body = (...nodes: NonNullable<SceneSource['children']>) => expandSource({ children: nodes }, lookup).children;

describe('a scene that fills a frame', () => {
  it("inserts the scene's values, slots and parts into the frame", () => {
    expect(expandSource({ ...scenes['bag/Bag'], columns: 5, with: ['help'], counters: [7, 8] }, lookup)).toEqual({
      type: 'View',
      children: [
        { type: 'Label', props: { var: 'titleName', text: '背包' } },
        { type: 'Button', props: { var: 'btnTips' } },
        { type: 'Box', props: { left: 7, right: 8 } },
        {
          type: 'Box',
          props: { left: 0, top: 0 },
          children: [
            {
              type: 'List',
              props: { var: 'list', repeatX: 5, skin: '{surface}/x' },
              names: ['listItem'],
              cell: 'a/Cell',
            },
          ],
        },
        { type: 'Label', props: { text: 'nothing below' } },
      ],
    });
  });

  it('extends another scene and changes single properties', () => {
    const extended = expandSource({ shell: 'bag/Bag', title: '仓库', set: { list: { repeatX: 3 } } }, lookup);
    const [title, list] = extended.children!;
    expect(title!.props!.text).toBe('仓库');
    expect(list!.children![0]).toMatchObject({ props: { repeatX: 3 }, names: ['listItem'], cell: 'a/Cell' });
  });
});

describe('a frame as a control', () => {
  it('uses the class of an unchanged frame, but copies the controls of a changed one', () => {
    const [plain, large] = body({ frame: 'price', var: 'a', right: 4 }, { frame: 'price', var: 'b', size: 60 })!;
    expect(plain).toEqual({ use: 'kit/Price', props: { var: 'a', right: 4 } });
    expect(large).toEqual({
      use: 'kit/Price',
      own: true,
      props: { var: 'b' },
      children: [{ type: 'Label', props: { var: 'lbCount', fontSize: 60 } }],
    });
  });

  it('lets a scene override the position of a frame', () => {
    const lists = body({ frame: 'list', var: 'a', right: 9, cell: 'price' }, { frame: 'list', var: 'b', x: 1 })!;
    expect(lists.map(({ props }) => props)).toEqual([
      { var: 'a', top: 0, right: 9 },
      { var: 'b', top: 0, x: 1 },
    ]);
    expect(lists[0]!.children![0]!.cell).toBe('kit/Price');
  });

  it('passes values from a scene to a nested frame', () => {
    const below = { type: 'Label', var: 'lbBelow' };
    const [offer] = body({ frame: 'offer', var: 'offer', big: 50, with: ['more'], below })!;
    expect(offer).toMatchObject({ use: 'kit/Offer', own: true });
    const [name, cost, more, button] = offer!.children!;
    expect([name, more, button].map((node) => node!.props!.var)).toEqual(['lbName', 'lbBelow', 'btnMore']);
    expect(cost!.children![0]!.props).toEqual({ var: 'lbCount', fontSize: 50 });
  });

  it('passes single elements of a list to a nested frame', () => {
    const frames: Record<string, SceneSource> = {
      'frame/outer': { params: { counters: [] }, type: 'Box', children: [{ frame: 'inner' }] },
      'frame/inner': { type: 'Label', left: '{counters.1}' },
    };
    const expand = (counters: number[]) => expandSource({ shell: 'outer', counters }, (name) => frames[name] ?? null);
    expect(expand([7, 8]).children).toEqual([{ type: 'Label', props: { left: 8 } }]);
    expect(() => expand([7, 8, 9])).toThrow('"counters" has too many values: the maximum is 2');
  });

  it('assigns names and properties to the controls inside a frame', () => {
    const names = { 'cost.lbCount': 'lbCost' };
    const set = { 'cost.lbCount': { color: 'red' } };
    const inner = { lbCount: { names: ['lbCost'], props: { color: 'red' } } };
    expect(expandSource({ names, set, children: [{ frame: 'price', var: 'cost' }] }, lookup).children).toEqual([
      { use: 'kit/Price', props: { var: 'cost' }, inner },
    ]);
  });
});

it.each<[string, SceneSource, string]>([
  ['an unknown frame', { shell: 'pgae' }, 'there is no frame "frame/pgae"'],
  ['a value that no frame accepts', { shell: 'page', titel: 'x' }, 'accepts "titel". Accepted: body, counters,'],
  ['a part that no frame has', { shell: 'page', with: ['counter'] }, 'has a part "counter"'],
  ['a name for a control that no frame has', { shell: 'page', names: { lsit: 'a' } }, 'has a control "lsit"'],
  [
    'too many values in a list',
    { shell: 'page', counters: [1, 2, 3] },
    '"counters" has too many values: the maximum is 2',
  ],
  ['two controls of the same name', { shell: 'page', body: ['list', 'list'] }, 'two controls are called "list"'],
  [
    'a name that overwrites a control',
    { names: { 'cost.lbCount': 'cost' }, children: [{ frame: 'price', var: 'cost' }] },
    'two controls are called "cost"',
  ],
  [
    'a name for a control that the fragment lacks',
    { children: [{ frame: 'price', var: 'cost', names: { lbNum: 'a' } }] },
    '"cost": it has no control "lbNum". Its controls: lbCount',
  ],
  [
    'children in a fragment without a slot for them',
    { children: [{ frame: 'price', var: 'cost', children: [] }] },
    '"cost": the frame doesn\'t accept "children". Accepted: size',
  ],
])('rejects scenes with %s', (_, source, message) => {
  expect(() => expandSource(source, lookup)).toThrow(message);
});
