import type { Node, XY } from '#engine/Node';
import { single } from '#framework/single';
import type { MapData } from './MapData';
import { MapModel } from './MapModel';
import { MapView } from './MapView';

/** The map that people walk on now. There is one at a time. */
export class MapFacade {
  static get it(): MapFacade {
    return single(this);
  }

  mapName: string | null = null;
  mapData: MapData | null = null;
  mapView: MapView | null = null;
  private request = 0;

  /**
   * Makes a map the current one. The answer is false when another one was asked for before this one had come. With
   * `drawsGround` its tiles are drawn where the view is, else the scene brings its own ground.
   */
  async createMap(name: string, drawsGround = true): Promise<boolean> {
    if (this.mapName !== name) this.destroy();
    const request = ++this.request;
    this.mapName = name;
    const data = await MapModel.it.getMapData(name);
    if (request !== this.request) return false;
    this.mapView?.destroy();
    this.mapData = data;
    this.mapView = new MapView(data, drawsGround);
    return true;
  }

  get mapRoot(): Node | null {
    return this.mapView?.mapSprite ?? null;
  }

  /**
   * Places to walk through from one place to another, both included; none when there is no way, and null when there is
   * no map or a place lies outside.
   */
  findPath(fromX: number, fromY: number, toX: number, toY: number, smooth = false): XY[] | null {
    const { mapData } = this;
    if (!mapData?.grid) return null;
    const { grid } = mapData;
    const [from, to] = [mapData.cellAt(fromX, fromY), mapData.cellAt(toX, toY)];
    if (!mapData.contains(from.x, from.y) || !mapData.contains(to.x, to.y)) return null;
    const way = grid.find(from.x, from.y, to.x, to.y);
    return (smooth ? grid.smooth(way) : way).map((cell) =>
      mapData.standingPlaceOf(cell % grid.columns, Math.floor(cell / grid.columns)),
    );
  }

  isMoveableByMapPos(x: number, y: number): boolean {
    const cell = this.mapData?.cellAt(x, y);
    return cell !== undefined && this.mapData!.isMoveable(cell.x, cell.y);
  }

  /** Whether whoever stands there is in the shade. */
  isShileByMapPos(x: number, y: number): boolean {
    const cell = this.mapData?.cellAt(x, y);
    return cell !== undefined && this.mapData!.isShield(cell.x, cell.y);
  }

  /** Leaves the current map, which stays in memory for a while. */
  destroy(): void {
    this.request++;
    this.mapView?.destroy();
    this.mapView = null;
    this.mapData = null;
    if (this.mapName) MapModel.it.exitMap(this.mapName);
    this.mapName = null;
  }
}
