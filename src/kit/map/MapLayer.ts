import { clock } from '#engine/Clock';
import type { Tiles } from '#engine/load/Tiles';
import { Node, type XY } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { type Layer, type MapData, Orientation } from './MapData';
import { MapEffectAddType, MapEffHelper } from './MapEffHelper';
import type { MapObjectJson } from './tiled';

/** Bits in an object's tile id which mean that the object is drawn mirrored. */
const FLIPPED_VERTICALLY = 2 ** 30;
const FLIPPED_HORIZONTALLY = 2 ** 31;
const OBJECTS_A_FRAME = 5;
/**
 * Animation of a ground cell when an actor steps on it: the cell sinks by `by` pixels in `ms` milliseconds, then rises
 * again.
 */
const CELL_SINK = { by: 30, ms: 100 };

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when an actor steps on a map position. The position is in pixels. */
    [NotifyName.MapWalk]: XY;
  }
}

class Cell extends Node {
  /** Drawing order: cells with a lower value are further back. */
  depth = 0;
  private isSteppedOn = false;

  giveWay(): void {
    if (this.isSteppedOn) return;
    this.isSteppedOn = true;
    const { y } = this;
    const { by, ms } = CELL_SINK;
    tween(this, { y: y + by }, ms, { done: () => tween(this, { y }, ms, { done: () => this.rest() }) });
  }

  rest(): void {
    clearTweens(this);
    this.isSteppedOn = false;
  }
}

/** Layer of a map. Ground cells are created and reused as the viewport moves; objects are added over several frames. */
export class MapLayer extends Node {
  private readonly cells = new Map<number, Cell>();
  private readonly spare: Cell[] = [];

  constructor(
    private readonly layer: Layer,
    private readonly map: MapData,
    private readonly textures: Tiles,
  ) {
    super();
    this.name = layer.name;
    this.alpha = layer.opacity;
    AppFacade.it.listen(this, { [NotifyName.MapWalk]: this.onWalk });
    const objects = layer.objects.filter((object) => object.visible);
    if (map.orientation === Orientation.isometric) objects.sort((a, b) => depth(a) - depth(b));
    objects.forEach((object, i) => {
      clock.late.frameOnce(Math.floor(i / OBJECTS_A_FRAME) + 1, this, this.addObject, [object], false);
    });
  }

  showCell(x: number, y: number): void {
    const { map, textures } = this;
    const index = y * map.numColumnsTile + x;
    const id = this.layer.data[index] ?? 0;
    const tile = map.getTile(id);
    if (this.cells.has(index) || !tile) return;
    const { tileWidth, tileHeight } = map;
    const isIsometric = map.orientation === Orientation.isometric;
    const cell = this.spare.pop() ?? new Cell();
    cell.depth = isIsometric ? x + y : index;
    // Insert by depth, since tall pictures overlap the cells behind them.
    const behind = this.children.findLastIndex((other) => (other as Cell).depth <= cell.depth);
    this.cells.set(index, this.addChildAt(cell, behind + 1));
    const place = map.placeOf(x, y);
    textures.load(id, (texture) => {
      if (this.cells.get(index) !== cell) return;
      // An isometric tile is the lower half of its picture, which is twice as high as the tile. If the tile set has a
      // vertical offset, align the picture by its lower edge instead.
      const base = isIsometric ? -tileHeight : -tileHeight / 2;
      const shift = tile.offSetY === 0 ? 0 : 2 * tileHeight + tile.offSetY - texture.height;
      cell.pos(place.x - tileWidth / 2 + tile.offSetX, place.y + base + shift);
      cell.picture(texture);
    });
  }

  hideCell(x: number, y: number): void {
    const index = y * this.map.numColumnsTile + x;
    const cell = this.cells.get(index);
    if (!cell) return;
    this.cells.delete(index);
    cell.rest();
    cell.picture(null);
    this.spare.push(this.removeChild(cell));
  }

  private onWalk({ x, y }: XY): void {
    const cell = this.map.cellAt(x, y);
    if (this.map.contains(cell.x, cell.y)) this.cells.get(cell.y * this.map.numColumnsTile + cell.x)?.giveWay();
  }

  private addObject({ gid = 0, x = 0, y = 0, width = 0, height = 0, rotation = 0 }: MapObjectJson): void {
    const { map } = this;
    const flips = gid > FLIPPED_VERTICALLY ? Math.floor(gid / FLIPPED_VERTICALLY) : 0;
    const sprite = this.addChild(new Node());
    sprite.size(width, height);
    sprite.pivotX = width / 2;
    sprite.pivotY = height;
    sprite.rotation = rotation;
    sprite.scale(flips & (FLIPPED_HORIZONTALLY / FLIPPED_VERTICALLY) ? -1 : 1, flips & 1 ? -1 : 1);
    if (map.orientation === Orientation.isometric) {
      const place = map.placeOf(x / map.tileHeight, y / map.tileHeight);
      sprite.pos(place.x, place.y);
    } else sprite.pos(x + width / 2, y - width / 2);
    const id = gid - flips * FLIPPED_VERTICALLY;
    const tile = map.getTile(id);
    // Only tiles with a picture file of their own can be animated.
    const image = tile && !tile.frame ? tile.imagePath : '';
    MapEffHelper.drawEffect(sprite, image);
    if (MapEffHelper.getCfg(image)?.addType === MapEffectAddType.Replace) return;
    this.textures.load(id, (texture) => {
      if (sprite.destroyed) return;
      const picture = sprite.addChildAt(new Node(), 0);
      picture.picture(texture);
      picture.scale(width / texture.width, height / texture.height);
    });
  }

  protected override onDestroy(): void {
    clock.late.clearAll(this);
    for (const cell of this.spare) cell.destroy();
  }
}

const depth = ({ x = 0, y = 0 }: MapObjectJson): number => x + y;
