import type { TilePictureLocation } from '#engine/load/Tiles';
import type { XY } from '#engine/Node';
import { inflate } from '#engine/skeleton/inflate';
import { PathGrid } from './PathGrid';
import type { LayerJson, MapJson, MapObjectJson, TileSetJson } from './tiled';

export enum Orientation {
  orthogonal = 0,
  isometric = 1,
  staggered = 2,
  hexagonal = 3,
}

/**
 * Walkability of a map cell: `green` is walkable, `red` is blocked. `translucent` is walkable, too, but actors are
 * drawn half transparent there.
 */
export enum ETileProperty {
  translucent = 1,
  green = 2,
  red = 3,
}

/** Tile that map cells refer to by `gId`. `property` says whether actors can walk on the tile (`ETileProperty`). */
export interface Tile extends TilePictureLocation {
  readonly gId: number;
  readonly offSetX: number;
  readonly offSetY: number;
  readonly property: number | undefined;
}

export interface Layer {
  readonly name: string;
  readonly isObjects: boolean;
  readonly data: ArrayLike<number>;
  readonly objects: readonly MapObjectJson[];
  readonly opacity: number;
}

const MAX_CELLS = 4_000_000;
/** Name of the layer that defines which cells are walkable. */
export const BARRIER_LAYER = 'barrier';

/** Tile map with its layers, tiles and walkable cells. `grid` is null until a valid file was read. */
export class MapData {
  /** Map size in pixels. */
  width = 0;
  height = 0;
  numColumnsTile = 0;
  numRowsTile = 0;
  tileWidth = 256;
  tileHeight = 128;
  orientation = Orientation.orthogonal;
  layers: readonly Layer[] = [];
  grid: PathGrid | null = null;
  private readonly tiles = new Map<number, Tile>();

  constructor(readonly mapName: string) {}

  /** Reads a map file. Throws if it is invalid; `grid` stays null then. */
  initData(json: MapJson, folder: string): void {
    const { width: columns = 0, height: rows = 0, tilewidth = 0, tileheight = 0 } = json;
    const isSize = [columns, rows, tilewidth, tileheight].every((value) => Number.isInteger(value) && value > 0);
    if (!isSize || columns * rows > MAX_CELLS) throw new Error(`invalid map size: ${columns} x ${rows} tiles`);
    const layers = (json.layers ?? []).map((layer) => readLayer(layer, columns * rows));
    for (const tileSet of json.tilesets ?? []) this.addTiles(tileSet, folder);
    this.orientation = Orientation[json.orientation as keyof typeof Orientation] ?? Orientation.orthogonal;
    const isIsometric = this.orientation === Orientation.isometric;
    this.width = isIsometric ? ((columns + rows) * tilewidth) / 2 : columns * tilewidth;
    this.height = isIsometric ? ((columns + rows) * tileheight) / 2 : rows * tileheight;
    this.numColumnsTile = columns;
    this.numRowsTile = rows;
    this.tileWidth = tilewidth;
    this.tileHeight = tileheight;
    this.layers = layers;
    this.grid = new PathGrid(columns, rows);
    for (let y = 0; y < rows; y++) for (let x = 0; x < columns; x++) this.grid.setWalkable(x, y, this.isMoveable(x, y));
  }

  getTile(id: number): Tile | null {
    return this.tiles.get(id) ?? null;
  }

  getLayer(name: string): Layer | null {
    return this.layers.find((layer) => layer.name === name) ?? null;
  }

  contains(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.numColumnsTile && y < this.numRowsTile;
  }

  isMoveable(x: number, y: number): boolean {
    const property = this.barrier(x, y);
    return property === ETileProperty.green || property === ETileProperty.translucent;
  }

  isShield(x: number, y: number): boolean {
    return this.barrier(x, y) === ETileProperty.translucent;
  }

  private barrier(x: number, y: number): number | undefined {
    if (!this.contains(x, y)) return undefined;
    return this.getTile(this.getLayer(BARRIER_LAYER)?.data[y * this.numColumnsTile + x] ?? 0)?.property;
  }

  // Conversions between cells (column and row) and positions (pixels from the map's top left corner)

  /** Position of a cell: its centre, or the top corner of its diamond on isometric maps. */
  placeOf(x: number, y: number): XY {
    const { tileWidth, tileHeight, width } = this;
    if (this.orientation === Orientation.isometric) {
      return { x: width / 2 - ((y - x) * tileWidth) / 2, y: ((x + y) * tileHeight) / 2 };
    }
    return { x: x * tileWidth + tileWidth / 2, y: y * tileHeight + tileHeight / 2 };
  }

  /** Position of an actor that stands in the cell. */
  standingPlaceOf(x: number, y: number): XY {
    const place = this.placeOf(x, y);
    return { x: place.x, y: place.y + this.tileHeight / 2 };
  }

  cellAt(px: number, py: number): XY {
    const { tileWidth, tileHeight, width } = this;
    const [across, down] = [px / tileWidth, py / tileHeight];
    if (this.orientation !== Orientation.isometric) return { x: Math.floor(across), y: Math.floor(down) };
    const side = across - width / 2 / tileWidth;
    return { x: Math.floor(down + side), y: Math.floor(down - side) };
  }

  private addTiles(set: TileSetJson, folder: string): void {
    const { firstgid = 0, name = '', image = '', tileproperties, tileoffset, tiles, columns = 0 } = set;
    if (set.properties?.ignore === true) return;
    const offsets = { offSetX: tileoffset?.x ?? 0, offSetY: tileoffset?.y ?? 0 };
    const add = (id: number, picture: string, frame: Tile['frame'], property: unknown): void => {
      const own = tileproperties?.[id]?.property ?? property;
      const tile = { gId: firstgid + id, imagePath: mergePath(folder, picture), frame, ...offsets };
      this.tiles.set(tile.gId, { ...tile, property: typeof own === 'number' ? own : undefined });
    };
    if (tiles?.length) {
      // Each tile of this set has its own picture. In older map files, tiles have no id: use their index.
      for (const [place, tile] of tiles.entries()) add(tile.id ?? place, tile.image ?? image, null, tile.property);
      return;
    }
    const { tilewidth: width = 0, tileheight: height = 0, margin = 0, spacing = 0 } = set;
    const count = Math.min(set.tilecount ?? 0, MAX_CELLS);
    for (let id = 0; id < count; id++) {
      const x = margin + (width + spacing) * (id % Math.max(1, columns));
      const y = margin + (height + spacing) * Math.floor(id / Math.max(1, columns));
      add(id, image, columns > 1 ? { x, y, width, height } : null, name === 'gridValue' ? id + 1 : undefined);
    }
  }
}

function readLayer({ name, type, data, compression, objects = [], opacity = 1 }: LayerJson, cells: number): Layer {
  const isObjects = type === 'objectgroup';
  const ids = typeof data === 'string' ? unpackIds(data, compression, cells) : (data ?? []);
  // Check only layers with tile data: the map editor also exports image layers and groups, which have none.
  if (!isObjects && data && ids.length !== cells)
    throw new Error(`layer ${name} has ${ids.length} cells instead of ${cells}`);
  return { name, isObjects, data: ids, objects, opacity };
}

function unpackIds(text: string, compression: string | undefined, cells: number): Uint32Array {
  if (compression !== 'zlib') throw new Error(`unsupported compression: ${compression}. Export the map with zlib`);
  const packed = Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  return unpackTileBytes(inflate(packed, cells * 4), cells * 4);
}

/** Reads tile ids of four bytes each, in little-endian order. */
function unpackTileBytes(bytes: Uint8Array, expected: number): Uint32Array {
  if (bytes.length !== expected) {
    throw new Error(`Expected ${expected} bytes of tile data; received ${bytes.length}`);
  }
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  return Uint32Array.from({ length: expected / 4 }, (_, i) => view.getUint32(i * 4, true));
}

/** Resolves a picture's path relative to the map's folder. Throws if it leads out of the resource folder. */
export function mergePath(folder: string, relative: string): string {
  const names = folder.split('/').filter(Boolean);
  for (const name of relative.split('/')) {
    if (name !== '..') names.push(name);
    else if (names.pop() === undefined) throw new Error(`${relative} is outside of the resource folder`);
  }
  return names.join('/');
}
