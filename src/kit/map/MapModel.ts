import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { PathUtil } from '#framework/util/PathUtil';
import { MapData } from './MapData';
import type { MapJson } from './tiled';

/** How long a map stays cached after its scene closed, in milliseconds. */
const MAP_CACHE_MS = 600_000;
const CHECK_EVERY = 30_000;
const NEVER_FREED = 'zhucheng';

/** Loads map files by name, and caches the parsed maps for some time after their scenes have closed. */
export class MapModel {
  static get it(): MapModel {
    return singleton(this);
  }

  private readonly maps = new Map<string, Promise<MapData>>();
  private readonly exitTimes = new Map<string, number>();

  constructor() {
    clock.loop(CHECK_EVERY, this, this.clearUnuseMapData);
  }

  getMapData(name: string): Promise<MapData> {
    this.exitTimes.delete(name);
    let map = this.maps.get(name);
    if (!map) {
      map = this.read(name);
      this.maps.set(name, map);
    }
    return map;
  }

  private async read(name: string): Promise<MapData> {
    const path = PathUtil.getMapPath(name);
    const data = new MapData(name);
    const json = await new Promise<MapJson | null>((done) => loader.load(path, { type: 'json' }, done));
    try {
      if (json) data.initData(json, path.slice(0, path.lastIndexOf('/') + 1));
    } catch (error) {
      GameLog.error(Language.m17 + path, error);
    }
    // Free the file: only the parsed data is needed from here on.
    loader.clear(path);
    // Forget a map that failed to load, so that the next scene requests the file again.
    if (!data.grid) this.maps.delete(name);
    return data;
  }

  exitMap(name: string): void {
    if (this.maps.has(name)) this.exitTimes.set(name, clock.now);
  }

  clearUnuseMapData(): void {
    for (const [name, left] of this.exitTimes) {
      if (name === NEVER_FREED || clock.now - left <= MAP_CACHE_MS) continue;
      GameLog.info(Language.m20 + name);
      this.maps.delete(name);
      this.exitTimes.delete(name);
    }
  }
}
