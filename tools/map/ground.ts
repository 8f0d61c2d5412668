import { ETileProperty, MapData } from '#kit/map/MapData';
import type { MapJson } from '#kit/map/tiled';

/** Position in a scene, in pixels. */
export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** Obstacle in a scene: position and size of its picture. */
export interface Obstacle extends Spot {
  readonly width: number;
  readonly height: number;
}

/** Rectangular area of map cells. `column` and `row` are the indexes of its first cell. */
export interface CellArea {
  readonly column: number;
  readonly row: number;
  readonly columns: number;
  readonly rows: number;
}

/** Floor plan of a place in which characters walk. The background picture belongs to the scene that shows the place. */
export interface Ground {
  /** `isometric` for rooms and fields seen from above, `orthogonal` for quays and roads seen from the side. */
  readonly orientation: 'isometric' | 'orthogonal';
  readonly columns: number;
  readonly rows: number;
  /** Size of a cell, in pixels of the scene. */
  readonly tile: { readonly width: number; readonly height: number };
  /** Walkable areas. All other cells are walls, water or wilderness. */
  readonly floor: readonly CellArea[];
  /** Positions that characters walk to, in pixels of the scene. All must be reachable from the first one. */
  readonly places: readonly Spot[];
  readonly obstacles: readonly Obstacle[];
  /** Obstacles up to this height in pixels don't block the way, for example stools. */
  readonly low: number;
}

/** Creates a place's map of walkable cells. Throws if characters can't reach one of the `places` from the first. */
export function createGroundMap(name: string, ground: Ground): MapJson {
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
    if (!map.contains(cell.x, cell.y)) throw new Error(`${name}: the position ${x},${y} is outside of the map`);
    return cell.y * columns + cell.x;
  };
  // Keep the cells of all `places` walkable, even if furniture covers them.
  const free = new Set(places.map(cellOf));
  const cells = Array.from({ length: columns * rows }, (_, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    if (!floor.some((area) => containsCell(area, column, row))) return ETileProperty.red;
    const spot = map.standingPlaceOf(column, row);
    if (!free.has(i) && obstacles.some((one) => isOnBase(one, spot))) return ETileProperty.red;
    return obstacles.some((one) => isBehind(one, spot)) ? ETileProperty.translucent : ETileProperty.green;
  });
  map.initData(json(cells), '');
  const [start, ...others] = places;
  for (const place of others) {
    const [from, to] = [map.cellAt(start!.x, start!.y), map.cellAt(place.x, place.y)];
    if (map.grid!.find(from.x, from.y, to.x, to.y).length > 0) continue;
    throw new Error(`${name}: no path leads from ${start!.x},${start!.y} to ${place.x},${place.y}`);
  }
  return json(cells);
}

const containsCell = (area: CellArea, column: number, row: number): boolean =>
  column >= area.column && row >= area.row && column < area.column + area.columns && row < area.row + area.rows;

/**
 * Whether a position is on the ground that an obstacle covers: a diamond as wide as the obstacle's picture, at the
 * lower end of the picture.
 */
function isOnBase({ x, y, width, height }: Obstacle, spot: Spot): boolean {
  const depth = width / 4;
  return Math.abs(spot.x - x - width / 2) / (width / 2) + Math.abs(spot.y - y - height + depth) / depth < 0.9;
}

const isBehind = ({ x, y, width, height }: Obstacle, spot: Spot): boolean =>
  spot.x > x + 8 && spot.x < x + width - 8 && spot.y > y + 12 && spot.y < y + height - width / 4;
