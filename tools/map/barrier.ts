import { ETileProperty, MapData } from '#kit/map/MapData';
import type { MapJson } from '#kit/map/tiled';

export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** A piece of furniture as its picture lies in the scene. */
export interface Furniture extends Spot {
  readonly width: number;
  readonly height: number;
}

/** Cells of a shop's floor. The picture of the shop itself comes with its scene. */
const CELLS = 54;
const TILE = { width: 64, height: 32 };
/** Whatever is no higher than a stool stops nobody. */
const LOW = 60;
/** The room, as it is drawn; behind it runs the street. Its door is one cell wide. */
const ROOM = { left: 5, top: 13, right: 47, bottom: 52, door: 14 };

/**
 * A map that keeps people out of the furniture, and puts those who walk behind it in the shade. Throws when one of the
 * places that people go to can't be reached from the first.
 */
export function barrierMap(name: string, places: readonly Spot[], pieces: readonly Furniture[]): MapJson {
  const furniture = pieces.filter(({ height }) => height > LOW);
  const json = (cells: number[]): MapJson => ({
    orientation: 'isometric',
    width: CELLS,
    height: CELLS,
    tilewidth: TILE.width,
    tileheight: TILE.height,
    layers: [{ name: 'barrier', type: 'tilelayer', data: cells }],
    tilesets: [{ firstgid: 1, name: 'gridValue', tilecount: 3, columns: 3, image: 'barrier.png' }],
  });
  const map = new MapData(name);
  map.initData(json(new Array(CELLS * CELLS).fill(0)), '');
  const cellOf = ({ x, y }: Spot): number => {
    const cell = map.cellAt(x, y);
    if (!map.contains(cell.x, cell.y)) throw new Error(`${name}: ${x},${y} lies outside of the map`);
    return cell.y * CELLS + cell.x;
  };
  // Where people are sent to, there is room, however the furniture stands.
  const free = new Set(places.map(cellOf));
  const cells = Array.from({ length: CELLS * CELLS }, (_, i) => {
    const [column, row] = [i % CELLS, Math.floor(i / CELLS)];
    if (isWall(column, row)) return ETileProperty.red;
    const spot = map.standingPlaceOf(column, row);
    if (!free.has(i) && furniture.some((piece) => standsOn(piece, spot))) return ETileProperty.red;
    return furniture.some((piece) => hides(piece, spot)) ? ETileProperty.translucent : ETileProperty.green;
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

const isWall = (column: number, row: number): boolean =>
  row >= ROOM.top - 1 &&
  !(column === ROOM.door && row < ROOM.top) &&
  (row < ROOM.top || row > ROOM.bottom || column < ROOM.left || column > ROOM.right);

/** Furniture stands on a diamond as wide as its picture, at the picture's lower end. */
function standsOn({ x, y, width, height }: Furniture, spot: Spot): boolean {
  const depth = width / 4;
  return Math.abs(spot.x - x - width / 2) / (width / 2) + Math.abs(spot.y - y - height + depth) / depth < 0.9;
}

const hides = ({ x, y, width, height }: Furniture, spot: Spot): boolean =>
  spot.x > x + 8 && spot.x < x + width - 8 && spot.y > y + 12 && spot.y < y + height - width / 4;
