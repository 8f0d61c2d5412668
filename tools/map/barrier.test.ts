import { describe, expect, it } from 'vitest';
import { MapData } from '#kit/map/MapData';
import { barrierMap } from './barrier';

const entrance = { x: 2136, y: 244 };
const counter = { x: 1000, y: 700, width: 400, height: 260 };

describe('the floor of a shop', () => {
  it('lets people walk to their places, not through furniture, and behind it in the shade', () => {
    const map = new MapData('shop');
    map.initData(barrierMap('shop', [entrance, { x: 900, y: 1000 }], [counter]), '');
    const at = (x: number, y: number) => {
      const cell = map.cellAt(x, y);
      return [map.isMoveable(cell.x, cell.y), map.isShield(cell.x, cell.y)];
    };
    expect(at(1200, 860)).toEqual([false, false]);
    expect(at(1200, 740)).toEqual([true, true]);
    expect(at(1200, 1100)).toEqual([true, false]);
  });

  it('is entered by its door only, and stools stop nobody', () => {
    const map = new MapData('shop');
    const stool = { x: 1500, y: 900, width: 54, height: 51 };
    map.initData(barrierMap('shop', [entrance, { x: 900, y: 1000 }], [stool]), '');
    const [from, to] = [map.cellAt(entrance.x, entrance.y), map.cellAt(900, 1000)];
    const way = map.grid!.find(from.x, from.y, to.x, to.y).map((cell) => [cell % 54, Math.floor(cell / 54)]);
    expect(way.filter(([, row]) => row === 12)).toEqual([[14, 12]]);
    const under = map.cellAt(stool.x + 27, stool.y + 38);
    expect(map.isMoveable(under.x, under.y)).toBe(true);
  });

  it('is refused when a place is walled in or outside', () => {
    const around = [-1, 0, 1].flatMap((column) =>
      [-1, 0, 1].map((row) => ({ x: 1200 + column * 150 - 100, y: 1000 + row * 75 - 150, width: 200, height: 200 })),
    );
    expect(() => barrierMap('shop', [entrance, { x: 1200, y: 1000 }], around)).toThrow('1200,1000');
    expect(() => barrierMap('shop', [{ x: 0, y: 0 }], [])).toThrow('outside');
  });
});
