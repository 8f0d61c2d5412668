import { describe, expect, it } from 'vitest';
import { Compare } from './Compare';
import { Dictionary, set2Arr } from './Dictionary';
import { Vector } from './Vector';

describe('Dictionary', () => {
  it('returns integer keys in ascending order, then text keys in insertion order', () => {
    const d = new Dictionary<number>();
    for (const [i, key] of ['b', '10', 'a', 2, '__proto__'].entries()) d.set(key, i);
    expect(d.keys()).toEqual(['2', '10', 'b', 'a', '__proto__']);
    expect(d.values()).toEqual([3, 1, 0, 2, 4]);
    expect([d.get('2'), d.get('constructor'), d.remove('x'), d.remove('b'), d.count]).toEqual([
      3,
      null,
      false,
      true,
      4,
    ]);
  });

  it('stops iterating only if the callback returns exactly false', () => {
    const d = new Dictionary<number>();
    for (let i = 0; i < 3; i++) d.set(i, i);
    const seen: number[] = [];
    expect(d.each((v) => (v === 1 ? false : seen.push(v) && 0))).toBe(false);
    expect(seen).toEqual([0]);
    expect([d.each(() => 0), d.some((v) => v === 2), d.some(() => 1)]).toEqual([true, true, false]);
  });

  it('set2Arr creates a missing list and adds values to it', () => {
    const d = new Dictionary<string[]>();
    expect(set2Arr(d, 'k')).toEqual([]);
    set2Arr(d, 'k', 'a');
    set2Arr(d, 'k', 'c', 2);
    expect(d.get('k')).toEqual(['a', undefined, 'c']);
  });
});

it('Vector treats the keys 7 and "7" as the same key', () => {
  const v = new Vector<string>();
  v.set(7, 'a');
  v.set('x', 'b');
  v.set('7', 'c');
  expect([v.keys, v.values]).toEqual([
    [7, 'x'],
    ['c', 'b'],
  ]);
  expect([v.get('7'), v.get(8), v.getKey(-1), v.remove('7'), v.values]).toEqual(['c', null, null, true, ['b']]);
});

it('Compare sorts by several keys in turn', () => {
  const rows = [
    { id: 1, order: 2 },
    { id: 2, order: 3 },
    { id: 3, order: 2 },
  ];
  const byOrder = Compare.start((r: { order: number }) => r.order).reverse();
  const first = byOrder
    .then((r) => (r as unknown as { id: number }).id)
    .reverse()
    .end();
  Compare.start(() => 0).end();
  expect([...rows].sort(first).map((r) => r.id)).toEqual([2, 3, 1]);
});
