import { ExtensionType, extensions, Rectangle, Texture, TextureSource } from 'pixi.js';
import type { PlacedText } from './layout';
import { type CanvasContext, createCanvasContext } from './measure';
import { paintTexts } from './paint';
import { type PixelRect, Shelves } from './Shelves';

const WIDTH = 2048;
const HEIGHT = 1024;
/**
 * Painted margin around each tile, in device pixels. Without it, interpolation would blend the tile's edge with the
 * adjacent tile.
 */
const TILE_MARGIN = 1;

/** Maximum size of a text tile in device pixels. Larger texts are split into several tiles. */
export const MAX_TEXT_TILE = { width: WIDTH - 2 * TILE_MARGIN, height: HEIGHT / 2 - 2 * TILE_MARGIN } as const;

/** Rectangle of painted text. Texts of the same content and look share it. */
export interface TextTile {
  readonly key: string;
  readonly texture: Texture;
  readonly page: TextPage;
  readonly spot: PixelRect;
  readonly texts: readonly PlacedText[];
  /** Position of the tile's top left corner within the text, in device pixels. */
  readonly x: number;
  readonly y: number;
  users: number;
  painted: boolean;
}

/** Area of a page that is painted and uploaded at once. */
interface Batch {
  readonly box: PixelRect;
  readonly tiles: readonly TextTile[];
  readonly work: number;
}

// Time to start an upload and to paint a tile, relative to uploading one pixel. Measured without a GPU.
const UPLOAD_COST = 100_000;
const PAINT_COST = 15_000;

/** Batch for an area of the page: the tiles to paint there, and the estimated cost of painting and upload. */
function batchOf(box: PixelRect, among: readonly TextTile[]): Batch {
  const tiles = among.filter(({ spot }) => overlap(spot, box));
  return { box, tiles, work: UPLOAD_COST + box.width * box.height + PAINT_COST * tiles.length };
}

const overlap = (a: PixelRect, b: PixelRect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

function boundingBox(a: PixelRect, b: PixelRect): PixelRect {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  const [right, bottom] = [Math.max(a.x + a.width, b.x + b.width), Math.max(a.y + a.height, b.y + b.height)];
  return { x, y, width: right - x, height: bottom - y };
}

const pages: TextPage[] = [];
const tiles = new Map<string, TextTile>();
let scratch: CanvasContext | null = null;

/**
 * Texture that holds the texts of many nodes, since each further texture may cost a draw call. Keeps no bitmap in
 * memory: texts are painted when the page is uploaded to the GPU, and again after the GPU has lost it.
 */
class TextPage extends TextureSource {
  readonly tiles = new Set<TextTile>();
  readonly shelves = new Shelves(WIDTH, HEIGHT);
  isStale = false;

  constructor(resolution: number) {
    super({ width: WIDTH, height: HEIGHT, addressMode: 'clamp-to-edge', label: 'texts' });
    this.resolution = resolution;
    this.uploadMethodId = 'texts';
  }

  /**
   * Uploads new tiles. Several tiles are uploaded as one batch, together with old tiles between them, if that costs
   * less than separate uploads.
   */
  send(gl: WebGLRenderingContext, isNew: boolean): void {
    const all = [...this.tiles];
    const fresh = isNew ? all : all.filter((tile) => !tile.painted);
    const batches: Batch[] = [];
    for (const tile of fresh.sort(({ spot: a }, { spot: b }) => a.y - b.y || a.x - b.x)) {
      tile.painted = true;
      const alone = batchOf(tile.spot, [tile]);
      const last = batches.at(-1);
      const both = last && batchOf(boundingBox(last.box, tile.spot), all);
      if (last && both && both.work < last.work + alone.work) batches.splice(-1, 1, both);
      else batches.push(alone);
    }
    for (const batch of batches) this.paint(gl, batch);
    this.isStale = false;
  }

  /** Paints an area of the page and uploads it. Repaints old tiles in the area, too: the upload overwrites them. */
  private paint(gl: WebGLRenderingContext, { box, tiles }: Batch): void {
    scratch ??= createCanvasContext();
    const { canvas } = scratch;
    canvas.width = box.width;
    canvas.height = box.height;
    for (const tile of tiles) {
      const { spot, x, y, texts } = tile;
      scratch.save();
      scratch.translate(spot.x - box.x, spot.y - box.y);
      scratch.beginPath();
      scratch.rect(0, 0, spot.width, spot.height);
      scratch.clip();
      scratch.translate(TILE_MARGIN - x, TILE_MARGIN - y);
      scratch.scale(this.resolution, this.resolution);
      paintTexts(scratch, texts);
      scratch.restore();
    }
    gl.texSubImage2D(gl.TEXTURE_2D, 0, box.x, box.y, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'texts' },
  id: 'texts',
  upload(page: TextPage, texture: { width: number; height: number }, gl: WebGLRenderingContext) {
    const isNew = texture.width !== WIDTH;
    if (isNew) gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, WIDTH, HEIGHT, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
    texture.width = WIDTH;
    texture.height = HEIGHT;
    if (page.tiles.size > 0) page.send(gl, isNew);
  },
});

/** Returns the text tile with this key, or creates it from `texts`. Each call needs a `releaseTile` later. */
export function acquireTile(key: string, box: PixelRect, resolution: number, texts: readonly PlacedText[]): TextTile {
  let tile = tiles.get(key);
  if (!tile) {
    tile = makeTile(key, box, resolution, texts);
    tiles.set(key, tile);
  }
  tile.users++;
  return tile;
}

/** Ends one use of a text tile. Deletes the tile after the last use. */
export function releaseTile(tile: TextTile): void {
  if (--tile.users > 0) return;
  const { page } = tile;
  tiles.delete(tile.key);
  tile.texture.destroy();
  page.tiles.delete(tile);
  page.shelves.remove(tile.spot);
  if (page.tiles.size > 0 || pages.length === 1) return;
  pages.splice(pages.indexOf(page), 1);
  page.destroy();
}

function makeTile(key: string, box: PixelRect, resolution: number, texts: readonly PlacedText[]): TextTile {
  const { page, spot } = findSpot(box.width + 2 * TILE_MARGIN, box.height + 2 * TILE_MARGIN, resolution);
  const frame = new Rectangle(
    (spot.x + TILE_MARGIN) / resolution,
    (spot.y + TILE_MARGIN) / resolution,
    box.width / resolution,
    box.height / resolution,
  );
  const texture = new Texture({ source: page, frame });
  const tile = { key, texture, page, spot, texts, x: box.x, y: box.y, users: 0, painted: false };
  page.tiles.add(tile);
  page.isStale = true;
  return tile;
}

function findSpot(width: number, height: number, resolution: number): { page: TextPage; spot: PixelRect } {
  for (const page of pages) {
    const spot = page.resolution === resolution ? page.shelves.add(width, height) : null;
    if (spot) return { page, spot };
  }
  const page = new TextPage(resolution);
  pages.push(page);
  return { page, spot: page.shelves.add(width, height)! };
}

/** Uploads all pages with new texts to the GPU. */
export function uploadTextPages(): void {
  for (const page of pages) if (page.isStale) page.update();
}

/** Number of textures ("pages") that hold painted text. */
export const textPageCount = (): number => pages.length;
export const textTileCount = (): number => tiles.size;
