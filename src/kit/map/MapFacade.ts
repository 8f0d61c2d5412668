import type { Node, XY } from '#engine/Node';
import type { MapData } from './MapData';
import { MapModel } from './MapModel';
import { MapView } from './MapView';

/** The map of one scene. Whoever made it ends it; `Place` does both. */
export class MapFacade {
  readonly mapView: MapView;

  private constructor(
    readonly mapData: MapData,
    drawsGround: boolean,
  ) {
    this.mapView = new MapView(mapData, drawsGround);
  }

  /** With `drawsGround` its tiles are drawn where the view is, else the scene brings its own ground. */
  static async createMap(name: string, drawsGround = true): Promise<MapFacade> {
    return new MapFacade(await MapModel.it.getMapData(name), drawsGround);
  }

  get mapName(): string {
    return this.mapData.mapName;
  }

  get mapRoot(): Node {
    return this.mapView.mapSprite;
  }

  /**
   * Places to walk through from one place to another, both included; none when there is no way, and null when the map
   * couldn't be read or a place lies outside.
   */
  findPath(fromX: number, fromY: number, toX: number, toY: number, smooth = false): XY[] | null {
    const { mapData } = this;
    const { grid } = mapData;
    if (!grid) return null;
    const [from, to] = [mapData.cellAt(fromX, fromY), mapData.cellAt(toX, toY)];
    if (!mapData.contains(from.x, from.y) || !mapData.contains(to.x, to.y)) return null;
    const way = grid.find(from.x, from.y, to.x, to.y);
    return (smooth ? grid.smooth(way) : way).map((cell) =>
      mapData.standingPlaceOf(cell % grid.columns, Math.floor(cell / grid.columns)),
    );
  }

  isMoveableByMapPos(x: number, y: number): boolean {
    const cell = this.mapData.cellAt(x, y);
    return this.mapData.isMoveable(cell.x, cell.y);
  }

  /** Whether whoever stands there is in the shade. */
  isShileByMapPos(x: number, y: number): boolean {
    const cell = this.mapData.cellAt(x, y);
    return this.mapData.isShield(cell.x, cell.y);
  }

  /** What was read stays in memory for a while. */
  destroy(): void {
    this.mapView.destroy();
    MapModel.it.exitMap(this.mapName);
  }
}
