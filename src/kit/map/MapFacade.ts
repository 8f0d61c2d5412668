import type { Node, Size, XY } from '#engine/Node';
import type { MapData } from './MapData';
import { MapModel } from './MapModel';
import { MapView } from './MapView';
import { drawPath } from './sketch';

/** Map of a scene, with its view and path finding. Call `destroy` when the scene closes; `MapCrowd` scripts do this. */
export class MapFacade {
  private static readonly all = new Set<MapFacade>();
  /** Debug option: draws each path that `findPath` returns. */
  static showPath = false;

  readonly mapView: MapView;

  private constructor(
    readonly mapData: MapData,
    drawsGround: boolean,
  ) {
    this.mapView = new MapView(mapData, drawsGround);
    MapFacade.all.add(this);
  }

  /**
   * Loads a map. Set `drawsGround` to false if the scene has a background of its own: then only the map's objects are
   * drawn.
   */
  static async createMap(name: string, drawsGround = true): Promise<MapFacade> {
    return new MapFacade(await MapModel.it.getMapData(name), drawsGround);
  }

  /** Debug option for testers: shows or hides barriers and paths on all open maps. */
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
   * Finds a path between two positions and returns the positions along it, including start and goal. Returns an empty
   * array if there is no path, and null if the map failed to load or a position lies outside the map.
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
    if (MapFacade.showPath) drawPath(this.mapView.debugSprite, places);
    return places;
  }

  getMapPositionXByScreenPosX(x: number): number {
    return this.mapRoot.globalToLocal({ x, y: 0 }).x;
  }
  getMapPositionYByScreenPosY(y: number): number {
    return this.mapRoot.globalToLocal({ x: 0, y }).y;
  }

  /** Whether a map position is on the screen. */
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

  /** Whether an actor at this map position is drawn half transparent, as on `translucent` cells. */
  isShileByMapPos(x: number, y: number): boolean {
    const cell = this.mapData.cellAt(x, y);
    return this.mapData.isShield(cell.x, cell.y);
  }

  /** Draws the map again without loading its file, for example to show or hide barriers. */
  reloadMap(): void {
    this.mapView.clearMap();
    this.mapView.initMap();
  }

  /** Frees the view. The map's data stays cached for some minutes. */
  destroy(): void {
    MapFacade.all.delete(this);
    this.mapView.destroy();
    MapModel.it.exitMap(this.mapName);
  }
}
