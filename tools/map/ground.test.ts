import { describe, expect, it } from 'vitest';
import { MapData } from '#kit/map/MapData';
import { createGroundMap, type Ground } from './ground';
import { shopFloor } from './shops';

const entrance = { x: 2136, y: 244 };
const counter = { x: 1000, y: 700, width: 400, height: 260 };

function laid(ground: Ground): MapData {
  const map = new MapData('place');
  map.initData(createGroundMap('place', ground), '');
  return map;
}
const shop = (places: Ground['places'], obstacles: Ground['obstacles']): Ground => ({
  ...shopFloor,
  places: [entrance, ...places],
  obstacles,
});

describe('ground map', () => {
  it('blocks the cells on which furniture stands', () => {
    const map = laid(shop([{ x: 900, y: 1000 }], [counter]));
    const at = (x: number, y: number) => {
      const cell = map.cellAt(x, y);
      return [map.isMoveable(cell.x, cell.y), map.isShield(cell.x, cell.y)];
    };
    expect(at(1200, 860)).toEqual([false, false]);
    expect(at(1200, 740)).toEqual([true, true]);
    expect(at(1200, 1100)).toEqual([true, false]);
  });

  it('connects a shop to the street only through its door', () => {
    const stool = { x: 1500, y: 900, width: 73, height: 69 };
    const map = laid(shop([{ x: 900, y: 1000 }], [stool]));
    const [from, to] = [map.cellAt(entrance.x, entrance.y), map.cellAt(900, 1000)];
    const way = map.grid!.find(from.x, from.y, to.x, to.y).map((cell) => [cell % 54, Math.floor(cell / 54)]);
    expect(way.filter(([, row]) => row === 12)).toEqual([[14, 12]]);
    const under = map.cellAt(stool.x + 36, stool.y + 51);
    expect(map.isMoveable(under.x, under.y)).toBe(true);
  });

  it('finds a path across a river only over the bridge', () => {
    const bridge = { column: 30, row: 4, columns: 2, rows: 3 };
    const quays: Ground = {
      orientation: 'orthogonal',
      columns: 60,
      rows: 11,
      tile: { width: 32, height: 32 },
      low: 0,
      obstacles: [],
      floor: [{ column: 0, row: 0, columns: 60, rows: 4 }, { column: 0, row: 7, columns: 60, rows: 4 }, bridge],
      places: [
        { x: 100, y: 60 },
        { x: 100, y: 300 },
      ],
    };
    const map = laid(quays);
    const way = map.grid!.find(3, 1, 3, 9).map((cell) => [cell % 60, Math.floor(cell / 60)]);
    expect(way.length).toBeGreaterThan(0);
    expect(way.filter(([column, row]) => row! > 3 && row! < 7 && column! !== 30 && column! !== 31)).toEqual([]);
    expect(() => laid({ ...quays, floor: quays.floor.slice(0, 2) })).toThrow('100,300');
  });

  it('throws if a required position is walled in or outside of the map', () => {
    const around = [-1, 0, 1].flatMap((column) =>
      [-1, 0, 1].map((row) => ({ x: 1200 + column * 150 - 100, y: 1000 + row * 75 - 150, width: 200, height: 200 })),
    );
    expect(() => laid(shop([{ x: 1200, y: 1000 }], around))).toThrow('1200,1000');
    expect(() => laid(shop([{ x: 0, y: 0 }], []))).toThrow('outside');
  });
});
