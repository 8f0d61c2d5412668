import type { Node, Size, XY } from '#engine/Node';
import type { MapData } from './MapData';
import { MapModel } from './MapModel';
import { MapView } from './MapView';
import { drawWay } from './sketch';

/** The map of one scene. Whoever made it ends it; `Place` does both. */
export class MapFacade {
  private static readonly all = new Set<MapFacade>();
  /** Shows testers the way that somebody takes. */
  static showPath = false;

  readonly mapView: MapView;

  private constructor(
    readonly mapData: MapData,
    drawsGround: boolean,
  ) {
    this.mapView = new MapView(mapData, drawsGround);
    MapFacade.all.add(this);
  }

  /** With `drawsGround` its tiles are drawn where the view is, else the scene brings its own ground. */
  static async createMap(name: string, drawsGround = true): Promise<MapFacade> {
    return new MapFacade(await MapModel.it.getMapData(name), drawsGround);
  }

  /** Testers see on every map where people can walk, and where they do. */
  static sketch(on: boolean): void {
    MapView.showBarrier = on;
    MapFacade.showPath = on;
    for (const map of MapFacade.all) map.reloadMap();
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
    const places = (smooth ? grid.smooth(way) : way).map((cell) =>
      mapData.standingPlaceOf(cell % grid.columns, Math.floor(cell / grid.columns)),
    );
    if (MapFacade.showPath) drawWay(this.mapView.debugSprite, places);
    return places;
  }

  /** The place of the map below a point of the screen. */
  getMapPositionXByScreenPosX(x: number): number {
    return this.mapRoot.globalToLocal({ x, y: 0 }).x;
  }
  getMapPositionYByScreenPosY(y: number): number {
    return this.mapRoot.globalToLocal({ x: 0, y }).y;
  }

  /** Whether a place of the map can be seen, or a part of it. */
  checkVisible(x: number, y: number): boolean {
    return this.checkIntersects({ x, y, width: 0, height: 0 });
  }
  checkIntersects({ x, y, width, height }: XY & Size): boolean {
    const { shown } = this.mapView;
    const isAcross = x <= shown.x + shown.width && x + width >= shown.x;
    return isAcross && y <= shown.y + shown.height && y + height >= shown.y;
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

  /** Builds it up anew. */
  reloadMap(): void {
    this.mapView.clearMap();
    this.mapView.initMap();
  }

  /** What was read stays in memory for a while. */
  destroy(): void {
    MapFacade.all.delete(this);
    this.mapView.destroy();
    MapModel.it.exitMap(this.mapName);
  }
}
