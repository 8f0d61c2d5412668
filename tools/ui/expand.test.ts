import { describe, expect, it } from 'vitest';
import { expand, type SceneSource } from './expand';

const scenes: Record<string, SceneSource> = {
  'frame/page': {
    params: { title: '', surface: 'sheet' },
    type: 'View',
    children: [
      { type: 'Label', props: { var: 'titleName', text: '{title}' } },
      { part: 'help', type: 'Button', props: { var: 'btnTips' } },
      { slot: 'body' },
      { slot: 'foot', children: [{ type: 'Label', props: { text: 'nothing below' } }] },
    ],
  },
  'frame/list': {
    params: { columns: 1, cell: '' },
    type: 'Box',
    children: [{ type: 'List', props: { var: 'list', repeatX: '{columns}', skin: '{surface}/x' }, cell: '{cell}' }],
  },
  'bag/Bag': { shell: 'page', title: '背包', body: 'list', cell: 'a/Cell', names: { list: 'listItem' } },
};
const lookup = (name: string): SceneSource | null => scenes[name] ?? null;

describe('a scene that fills frames', () => {
  it('puts values, slots and parts in place, and gives controls their second names', () => {
    expect(expand({ ...scenes['bag/Bag'], columns: 5, with: ['help'] }, lookup)).toEqual({
      type: 'View',
      children: [
        { type: 'Label', props: { var: 'titleName', text: '背包' } },
        { type: 'Button', props: { var: 'btnTips' } },
        {
          type: 'Box',
          children: [
            { type: 'List', props: { var: 'list', repeatX: 5, skin: 'sheet/x' }, names: ['listItem'], cell: 'a/Cell' },
          ],
        },
        { type: 'Label', props: { text: 'nothing below' } },
      ],
    });
  });

  it('can extend another scene and change single controls', () => {
    const extended = expand({ shell: 'bag/Bag', title: '仓库', set: { list: { repeatX: 3 } } }, lookup);
    const [title, body] = extended.children!;
    expect(title!.props!.text).toBe('仓库');
    expect(body!.children![0]).toMatchObject({ props: { repeatX: 3 }, names: ['listItem'], cell: 'a/Cell' });
  });

  it.each<[string, SceneSource, string]>([
    ['an unknown frame', { shell: 'pgae' }, 'there is no frame "frame/pgae"'],
    ['a value that no frame takes', { shell: 'page', titel: 'x' }, 'has a place for "titel"'],
    ['a part that no frame has', { shell: 'page', with: ['counter'] }, 'has a part "counter"'],
    ['a control that no frame has', { shell: 'page', names: { lsit: 'a' } }, 'has a control "lsit"'],
  ])('refuses %s', (_, source, message) => {
    expect(() => expand(source, lookup)).toThrow(message);
  });
});
