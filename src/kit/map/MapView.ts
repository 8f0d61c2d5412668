import { Tiles } from '#engine/load/Tiles';
import { Node } from '#engine/Node';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import type { MapData } from './MapData';
import { MapLayer } from './MapLayer';
import { TiledRender } from './TiledRender';

/** Cells beyond the view that are drawn too, so that high tiles don't pop up at its edges. */
const MARGIN_TILES = 1;

/** Shows a map. The ground follows a view that is moved over it; without ground only the objects stand there. */
export class MapView {
  /** Shows the cells that stop people. */
  static showBarrier = false;

  readonly mapSprite = new Node();
  private readonly textures: Tiles;
  private readonly ground: readonly MapLayer[];
  private readonly render: TiledRender;
  private viewPort = { x: 0, y: 0, width: ScreenAdapter.width, height: ScreenAdapter.height };

  constructor(
    private readonly map: MapData,
    private readonly drawsGround: boolean,
  ) {
    this.mapSprite.size(map.width, map.height);
    this.mapSprite.mouseThrough = true;
    this.textures = new Tiles((id) => map.getTile(id));
    const shown = map.layers.filter(
      ({ name, isObjects }) => isObjects || (name === 'barrier' ? MapView.showBarrier : drawsGround),
    );
    const layers = shown.map((layer) => this.mapSprite.addChild(new MapLayer(layer, map, this.textures)));
    this.ground = layers.filter((_, i) => !shown[i]!.isObjects);
    this.render = new TiledRender(map, this);
    if (this.ground.length > 0) this.draw();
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

  /** Brings this place of the map to the upper left corner of the view. */
  moveViewPort(x: number, y: number): void {
    this.viewPort = { ...this.viewPort, x, y };
    this.mapSprite.pos(-x * this.scale, -y * this.scale);
    this.draw();
  }

  moveCenter(x: number, y: number): void {
    const { width, height } = this.viewPort;
    this.moveViewPort(x - width / this.scale / 2, y - height / this.scale / 2);
  }

  /** In points of the screen. */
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

  private draw(): void {
    if (!this.drawsGround && !MapView.showBarrier) return;
    const { x, y, width, height } = this.viewPort;
    const [across, down] = [this.map.tileWidth * MARGIN_TILES, this.map.tileHeight * MARGIN_TILES];
    this.render.draw(x - across, y - down, width / this.scale + across * 2, height / this.scale + down * 2);
  }

  destroy(): void {
    this.mapSprite.destroy();
    this.textures.destroy();
  }
}
