import { ETileProperty, MapData } from '#kit/map/MapData';
import type { MapJson } from '#kit/map/tiled';

export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** Something that stands in the way, as its picture lies in the scene. */
export interface Obstacle extends Spot {
  readonly width: number;
  readonly height: number;
}

/** Cells, from the first column and row on. */
export interface Area {
  readonly column: number;
  readonly row: number;
  readonly columns: number;
  readonly rows: number;
}

/** Somewhere to walk about. The picture of the place itself comes with its scene; this says where people may go. */
export interface Ground {
  /** Whoever looks down on a room or a field wants diamonds; quays and roads seen from the side take squares. */
  readonly orientation: 'isometric' | 'orthogonal';
  readonly columns: number;
  readonly rows: number;
  /** In pixels of the scene. */
  readonly tile: { readonly width: number; readonly height: number };
  /** All else is wall, water or wilderness. */
  readonly floor: readonly Area[];
  /** Where people are sent to. All can be reached from the first. */
  readonly places: readonly Spot[];
  readonly obstacles: readonly Obstacle[];
  /** Obstacles up to this height, such as stools, stop nobody. */
  readonly low: number;
}

/**
 * A map that keeps people on the floor and out of what stands there, and puts those who walk behind it in the shade.
 * Throws when one of the places that people go to can't be reached from the first.
 */
export function groundMap(name: string, ground: Ground): MapJson {
  const { orientation, columns, rows, tile, floor, places } = ground;
  const obstacles = ground.obstacles.filter(({ height }) => height > ground.low);
  const json = (cells: number[]): MapJson => ({
    orientation,
    width: columns,
    height: rows,
    tilewidth: tile.width,
    tileheight: tile.height,
    layers: [{ name: 'barrier', type: 'tilelayer', data: cells }],
    tilesets: [{ firstgid: 1, name: 'gridValue', tilecount: 3, columns: 3, image: 'barrier.png' }],
  });
  const map = new MapData(name);
  map.initData(json(new Array(columns * rows).fill(0)), '');
  const cellOf = ({ x, y }: Spot): number => {
    const cell = map.cellAt(x, y);
    if (!map.contains(cell.x, cell.y)) throw new Error(`${name}: ${x},${y} lies outside of the map`);
    return cell.y * columns + cell.x;
  };
  // Where people are sent to, there is room, however the furniture stands.
  const free = new Set(places.map(cellOf));
  const cells = Array.from({ length: columns * rows }, (_, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    if (!floor.some((area) => holds(area, column, row))) return ETileProperty.red;
    const spot = map.standingPlaceOf(column, row);
    if (!free.has(i) && obstacles.some((one) => standsOn(one, spot))) return ETileProperty.red;
    return obstacles.some((one) => hides(one, spot)) ? ETileProperty.translucent : ETileProperty.green;
  });
  map.initData(json(cells), '');
  const [start, ...others] = places;
  for (const place of others) {
    const [from, to] = [map.cellAt(start!.x, start!.y), map.cellAt(place.x, place.y)];
    if (map.grid!.find(from.x, from.y, to.x, to.y).length > 0) continue;
    throw new Error(`${name}: nobody gets from ${start!.x},${start!.y} to ${place.x},${place.y}`);
  }
  return json(cells);
}

const holds = (area: Area, column: number, row: number): boolean =>
  column >= area.column && row >= area.row && column < area.column + area.columns && row < area.row + area.rows;

/** Things stand on a diamond as wide as their picture, at the picture's lower end. */
function standsOn({ x, y, width, height }: Obstacle, spot: Spot): boolean {
  const depth = width / 4;
  return Math.abs(spot.x - x - width / 2) / (width / 2) + Math.abs(spot.y - y - height + depth) / depth < 0.9;
}

const hides = ({ x, y, width, height }: Obstacle, spot: Spot): boolean =>
  spot.x > x + 8 && spot.x < x + width - 8 && spot.y > y + 12 && spot.y < y + height - width / 4;
