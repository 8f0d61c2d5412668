import { Tiles } from '#engine/load/Tiles';
import { Node, type Size, type XY } from '#engine/Node';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { BARRIER_LAYER, type MapData } from './MapData';
import { MapLayer } from './MapLayer';
import { drawBarriers } from './sketch';
import { TiledRender } from './TiledRender';

/** Extra cells drawn around the viewport, so that tall tiles don't pop up at its edges. */
const MARGIN_TILES = 1;

/** Draws a map: ground cells only in and around the viewport, objects everywhere. */
export class MapView {
  /** Debug option: colours the cells that are blocked, and those where actors are drawn half transparent. */
  static showBarrier = false;

  readonly mapSprite = new Node();
  debugSprite!: Node;
  private textures!: Tiles;
  private ground: readonly MapLayer[] = [];
  private readonly render: TiledRender;
  private viewPort = { x: 0, y: 0, width: ScreenAdapter.width, height: ScreenAdapter.height };

  constructor(
    private readonly map: MapData,
    private readonly drawsGround: boolean,
  ) {
    this.mapSprite.size(map.width, map.height);
    this.mapSprite.mouseThrough = true;
    this.render = new TiledRender(map, this);
    this.initMap();
  }

  initMap(): void {
    const { map, mapSprite } = this;
    this.textures = new Tiles((id) => map.getTile(id));
    const shown = map.layers.filter(({ name, isObjects }) => isObjects || (this.drawsGround && name !== BARRIER_LAYER));
    const layers = shown.map((layer) => mapSprite.addChild(new MapLayer(layer, map, this.textures)));
    this.ground = layers.filter((_, i) => !shown[i]!.isObjects);
    this.debugSprite = mapSprite.addChild(new Node());
    if (MapView.showBarrier) drawBarriers(this.debugSprite.addChild(new Node()), map);
    this.draw();
  }

  clearMap(): void {
    this.mapSprite.destroyChildren();
    this.textures.destroy();
    this.render.clear();
  }

  getLayerByName(name: string): MapLayer | null {
    return this.mapSprite.getChildByName(name) as MapLayer | null;
  }

  get scale(): number {
    return this.mapSprite.scaleX;
  }
  set scale(value: number) {
    this.mapSprite.scale(value);
    this.draw();
  }

  /** Scrolls so that this map position is in the top left corner of the viewport. */
  moveViewPort(x: number, y: number): void {
    this.viewPort = { ...this.viewPort, x, y };
    this.mapSprite.pos(-x * this.scale, -y * this.scale);
    this.draw();
  }

  moveCenter(x: number, y: number): void {
    const { width, height } = this.viewPort;
    this.moveViewPort(x - width / this.scale / 2, y - height / this.scale / 2);
  }

  /** Changes the viewport to this size, in screen pixels. */
  changeViewPortBySize(width: number, height: number): void {
    this.viewPort = { ...this.viewPort, width, height };
    this.draw();
  }

  showGrid(x: number, y: number): void {
    if (this.map.contains(x, y)) for (const layer of this.ground) layer.showCell(x, y);
  }

  hideGrid(x: number, y: number): void {
    if (this.map.contains(x, y)) for (const layer of this.ground) layer.hideCell(x, y);
  }

  /**
   * Visible part of the map, in pixels of the map. Takes only the size from `viewPort`, not the position, because the
   * scene can also move the map.
   */
  get shown(): XY & Size {
    const { width, height } = this.viewPort;
    const from = this.mapSprite.globalToLocal({ x: 0, y: 0 });
    const to = this.mapSprite.globalToLocal({ x: width, y: height });
    return { ...from, width: to.x - from.x, height: to.y - from.y };
  }

  private draw(): void {
    if (this.ground.length === 0) return;
    const { x, y, width, height } = this.viewPort;
    const [across, down] = [this.map.tileWidth * MARGIN_TILES, this.map.tileHeight * MARGIN_TILES];
    this.render.draw(x - across, y - down, width / this.scale + across * 2, height / this.scale + down * 2);
  }

  destroy(): void {
    this.mapSprite.destroy();
    this.textures.destroy();
  }
}
