import { zlibSync } from 'fflate';
import { Texture } from 'pixi.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { Tiles } from '#engine/load/Tiles';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Actor, EActorType } from './actor/Actor';
import { MoveBehavior } from './actor/behaviors';
import { MapCrowd } from './MapCrowd';
import { MapData, mergePath } from './MapData';
import { MapEffectAddType, MapEffectType, MapEffHelper } from './MapEffHelper';
import { MapFacade } from './MapFacade';
import { MapLayer } from './MapLayer';
import { MapModel } from './MapModel';
import { PathGrid } from './PathGrid';
import { TiledRender } from './TiledRender';
import type { MapJson } from './tiled';

const grid = (...rows: string[]): PathGrid => {
  const made = new PathGrid(rows[0]!.length, rows.length);
  for (const [y, row] of rows.entries())
    for (const [x, cell] of [...row].entries()) made.setWalkable(x, y, cell === '.');
  return made;
};

describe('PathGrid', () => {
  const cells = (way: number[], columns: number) =>
    way.map((cell) => `${cell % columns},${Math.floor(cell / columns)}`);

  it('finds the same path around walls each time', () => {
    const walls = grid('.....', '.###.', '...#.', '.#...');
    const way = cells(walls.find(2, 2, 4, 2), 5);
    expect(way).toEqual(['2,2', '3,3', '4,2']);
    expect(cells(walls.find(2, 2, 4, 2), 5)).toEqual(way);
  });

  it.each([
    ['walkable beside one blocked cell', ['.#', '..'], 2],
    ['impossible between two blocked cells', ['.#', '#.'], 0],
  ])('treats a diagonal step as %s', (_, rows, length) => {
    expect(grid(...rows).find(0, 0, 1, 1)).toHaveLength(length);
  });

  it('shortens a path where a straight line is walkable', () => {
    const open = grid('......', '..##..', '......');
    expect(cells(open.smooth(open.find(0, 0, 5, 0)), 6)).toEqual(['0,0', '5,0']);
    const around = open.smooth(open.find(0, 1, 5, 1));
    expect(around.length).toBeLessThan(open.find(0, 1, 5, 1).length);
    for (const cell of around) expect(open.isWalkable(cell % 6, Math.floor(cell / 6))).toBe(true);
  });

  it('keeps the corner of a path if a straight line would pass between blocked cells', () => {
    const walls = grid('.#.', '#..', '...');
    const way = [0, 4, 8];
    expect(walls.smooth(way)).toEqual(way);
    expect(grid('.#.', '...', '...').smooth(way)).toEqual([0, 8]);
  });
});

/**
 * Tile ids of the "barrier" layer, 4 x 3 cells. 1: walkable and shaded (actors are half transparent), 2: walkable, 0
 * and 3: blocked.
 */
const barrier = [2, 2, 1, 0, 2, 3, 2, 0, 2, 2, 2, 2];
const json = (more: Partial<MapJson> = {}): MapJson => ({
  width: 4,
  height: 3,
  tilewidth: 64,
  tileheight: 32,
  layers: [{ name: 'barrier', data: barrier }],
  tilesets: [{ firstgid: 1, name: 'gridValue', tilecount: 3, columns: 3, image: 'grid.png' }],
  ...more,
});
const read = (document: MapJson): MapData => {
  const map = new MapData('test');
  map.initData(document, 'map/test/');
  return map;
};
const packed = (ids: number[]): string =>
  Buffer.from(zlibSync(new Uint8Array(Uint32Array.from(ids).buffer))).toString('base64');

describe('MapData', () => {
  it.each([
    [
      'orthogonal',
      { width: 256, height: 96, place: { x: 160, y: 48 }, standing: { x: 160, y: 64 }, inside: [130, 40] },
    ],
    [
      'isometric',
      { width: 224, height: 112, place: { x: 144, y: 48 }, standing: { x: 144, y: 64 }, inside: [144, 70] },
    ],
  ])('converts between cells and pixels on %s maps', (orientation, { width, height, place, standing, inside }) => {
    const map = read(json({ orientation }));
    expect([map.width, map.height]).toEqual([width, height]);
    expect(map.placeOf(2, 1)).toEqual(place);
    expect(map.standingPlaceOf(2, 1)).toEqual(standing);
    expect(map.cellAt(inside[0]!, inside[1]!)).toEqual({ x: 2, y: 1 });
  });

  it('reads which cells are walkable from uncompressed and compressed map layers', () => {
    for (const layer of [{ data: barrier }, { data: packed(barrier), compression: 'zlib' }]) {
      const map = read(json({ layers: [{ name: 'barrier', ...layer }] }));
      const seen = barrier.map((_, i) => [
        map.isMoveable(i % 4, Math.floor(i / 4)),
        map.isShield(i % 4, Math.floor(i / 4)),
      ]);
      expect(seen.map(([free]) => (free ? 1 : 0)).join('')).toBe('111010101111');
      expect(seen.findIndex(([, shade]) => shade)).toBe(2);
      expect(map.grid!.isWalkable(1, 1)).toBe(false);
      expect([map.isMoveable(-1, 0), map.isMoveable(4, 0)]).toEqual([false, false]);
    }
  });

  it('reads tiles that share a picture and tiles with a picture each', () => {
    const sheet = {
      firstgid: 1,
      image: 'a.png',
      columns: 4,
      tilecount: 12,
      tilewidth: 64,
      tileheight: 64,
      margin: 2,
      spacing: 2,
    };
    const single = { firstgid: 100, tiles: [{ id: 7, image: '../b.png' }, { image: 'c.png' }] };
    const map = read(
      json({ tilesets: [sheet, single, { firstgid: 200, tilecount: 1, properties: { ignore: true } }] }),
    );
    expect(map.getTile(6)!.frame).toEqual({ x: 68, y: 68, width: 64, height: 64 });
    expect([107, 101, 200].map((id) => map.getTile(id)?.imagePath)).toEqual(['map/b.png', 'map/test/c.png', undefined]);
    expect(() => mergePath('map/test/', '../../../x.png')).toThrow();
  });

  it.each<[string, Partial<MapJson>]>([
    ['too many cells', { width: 1e6, height: 1e6 }],
    ['a layer that is too short', { layers: [{ name: 'barrier', data: [1] }] }],
    ['too few cells in a compressed layer', { layers: [{ name: 'barrier', data: packed([1]), compression: 'zlib' }] }],
  ])('rejects a map with %s', (_, more) => {
    expect(() => read(json(more))).toThrow();
  });
});

describe('map tiles', () => {
  it.each(['orthogonal', 'isometric'])('draws map tiles back to front on %s maps', (orientation) => {
    const map = read(json({ orientation, layers: [{ name: 'ground', data: barrier }, { name: 'picture' }] }));
    const textures = new Tiles(() => null);
    textures.load = (_, done) => done(Texture.WHITE);
    const layer = new MapLayer(map.layers[0]!, map, textures);
    for (const [x, y] of [
      [1, 2],
      [0, 0],
      [2, 2],
      [0, 1],
    ] as const) {
      layer.showCell(x, y);
    }
    const heights = layer.children.map((cell) => cell.y);
    expect(heights).toHaveLength(4);
    expect(heights).toEqual([...heights].sort((a, b) => a - b));
    layer.destroy();
  });

  it('lowers a ground tile for a moment when an actor steps on it', () => {
    const map = read(json({ layers: [{ name: 'ground', data: barrier }] }));
    const textures = new Tiles(() => null);
    textures.load = (_, done) => done(Texture.WHITE);
    const layer = new MapLayer(map.layers[0]!, map, textures);
    layer.showCell(1, 0);
    layer.showCell(2, 0);
    const places = () => layer.children.map(({ y }) => y);
    const before = places();
    const walk = (x: number) => AppFacade.it.eventAll(NotifyName.MapWalk, { x, y: 10 });
    walk(70);
    clock.step(50);
    walk(70);
    walk(900);
    clock.step(50);
    expect(places()).toEqual([before[0]! + 30, before[1]]);
    clock.step(100);
    expect(places()).toEqual(before);
    walk(70);
    layer.destroy();
    expect(() => walk(70)).not.toThrow();
  });

  it("adds an animation to a map tile's picture, or replaces the picture", () => {
    const effects = vi.spyOn(MapEffHelper, 'getCfg').mockImplementation((picture) => {
      const addType = MapEffectAddType[picture.includes('pond') ? 'Add' : 'Replace'];
      return picture.includes('tree') ? null : { type: MapEffectType.Ani, addType, path: 'ani/map/dt_1.ani' };
    });
    loader.requests.fetch = async () => null;
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    const tiles = ['pond', 'flag', 'tree'].map((name, id) => ({ id, image: `${name}.png` }));
    const objects = tiles.map(({ id }) => ({ gid: 10 + id, width: 64, height: 64, visible: true }));
    const map = read(
      json({ tilesets: [{ firstgid: 10, tiles }], layers: [{ name: 'things', type: 'objectgroup', objects }] }),
    );
    const textures = new Tiles(() => null);
    textures.load = (_, done) => done(Texture.WHITE);
    const layer = new MapLayer(map.layers[0]!, map, textures);
    clock.step(16);
    const parts = layer.children.map(({ children }) => children.map((child) => child.constructor.name));
    expect(parts).toEqual([['Node', 'Animation'], ['Animation'], ['Node']]);
    const moving = layer.find('effect')!;
    layer.destroy();
    expect(moving.destroyed).toBe(true);
    effects.mockRestore();
  });

  const shown = (orientation: string) => {
    const cells = new Set<string>();
    const changes: string[] = [];
    const ground = {
      showGrid: (x: number, y: number): void => {
        cells.add(`${x},${y}`);
        changes.push(`+${x},${y}`);
      },
      hideGrid: (x: number, y: number): void => {
        cells.delete(`${x},${y}`);
        changes.push(`-${x},${y}`);
      },
    };
    const map = read(json({ orientation, width: 40, height: 40, layers: [] }));
    return { render: new TiledRender(map, ground), cells, changes, map };
  };

  it('redraws only the tiles at the edges when the viewport moves', () => {
    const { render, changes } = shown('orthogonal');
    render.draw(0, 0, 100, 40);
    expect(changes).toEqual(['+0,0', '+1,0', '+0,1', '+1,1']);
    changes.length = 0;
    render.draw(10, 0, 100, 40);
    expect(changes).toEqual([]);
    render.draw(64, 0, 100, 40);
    expect(changes).toEqual(['+2,0', '+2,1', '-0,0', '-0,1']);
  });

  it('covers an isometric viewport with tiles without gaps', () => {
    const { render, cells, map } = shown('isometric');
    render.draw(1100, 400, 300, 200);
    for (let x = 1100; x <= 1400; x += 7) {
      for (let y = 400; y <= 600; y += 7) {
        const cell = map.cellAt(x, y);
        expect(cells).toContain(`${cell.x},${cell.y}`);
      }
    }
    render.draw(1900, 400, 300, 200);
    expect(cells.size).toBeLessThan(300);
  });
});

describe('MapFacade', () => {
  let asked: string[];

  beforeEach(() => {
    clock.step(700_000);
    asked = [];
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    loader.requests.fetch = async (url) => {
      asked.push(url);
      return url.includes('shop') ? Buffer.from(JSON.stringify(json())) : null;
    };
  });

  it('finds paths between map positions', async () => {
    const map = await MapFacade.createMap('shop', false);
    expect(map.findPath(10, 10, 10, 70)).toEqual([
      { x: 32, y: 32 },
      { x: 32, y: 64 },
      { x: 32, y: 96 },
    ]);
    expect(map.findPath(10, 10, 250, 10)).toEqual([]);
    expect(map.findPath(10, 10, 900, 10)).toBeNull();
    expect([map.isMoveableByMapPos(70, 40), map.isShileByMapPos(140, 5)]).toEqual([false, true]);
    map.destroy();
  });

  it('computes the visible part of a map after the scene or the viewport was moved', async () => {
    const map = await MapFacade.createMap('shop', false);
    const scene = stage.addChild(new Node()).pos(100, -50).scale(2);
    scene.addChild(map.mapRoot);
    expect([map.getMapPositionXByScreenPosX(300), map.getMapPositionYByScreenPosY(50)]).toEqual([100, 50]);
    expect([map.checkVisible(10, 30), map.checkVisible(10, 20)]).toEqual([true, false]);
    expect(map.checkIntersects({ x: -80, y: 0, width: 40, height: 26 })).toBe(true);
    map.mapView.moveViewPort(60, 0);
    expect([map.checkVisible(5, 30), map.checkVisible(11, 30)]).toEqual([false, true]);
    map.destroy();
    scene.destroy();
  });

  it('draws the barriers and paths of a map in debug mode', async () => {
    const map = await MapFacade.createMap('shop', false);
    const drawn = () => map.mapView.debugSprite;
    expect(drawn().children).toHaveLength(0);
    MapFacade.sketch(true);
    expect(drawn().children[0]!.draw.bounds.width).toBe(192);
    map.findPath(10, 10, 10, 70);
    expect(drawn().draw.bounds.height).toBeGreaterThan(60);
    MapFacade.sketch(false);
    expect(drawn().children).toHaveLength(0);
    map.destroy();
  });

  it('caches a loaded map for ten minutes', async () => {
    const [one] = await Promise.all([MapFacade.createMap('shop'), MapModel.it.getMapData('shop')]);
    one.destroy();
    clock.step(599_000);
    const two = await MapFacade.createMap('shop');
    clock.step(700_000);
    await MapModel.it.getMapData('shop');
    expect(asked).toHaveLength(1);
    two.destroy();
    clock.step(700_000);
    const three = await MapFacade.createMap('shop');
    expect(asked).toHaveLength(2);
    three.destroy();
    for (const missing of [await MapFacade.createMap('none'), await MapFacade.createMap('none')]) {
      expect(missing.findPath(0, 0, 1, 1)).toBeNull();
    }
    expect(asked).toHaveLength(4);
  });
});

describe('scene with actors on a map', () => {
  /** Scene with one actor that walks there and back, then leaves. */
  class Yard extends MapCrowd {
    readonly mapName = 'shop';
    open(): void {
      const someone = new Actor();
      someone.initActor({ type: EActorType.None, refId: 1, mediatorName: '' });
      this.enter(someone, { x: 32, y: 32 });
    }
    next({ map, vo }: Actor): MoveBehavior | null {
      const steps = Number(vo!.data ?? 0);
      vo!.data = steps + 1;
      const [from, to] = steps === 0 ? [10, 40] : [40, 10];
      return steps < 2 ? new MoveBehavior(map!.findPath(32, from, 32, to)) : null;
    }
  }
  const openYard = async (): Promise<Yard> => {
    const yard = stage.addChild(new Node()).addScript(Yard);
    await vi.waitFor(() => expect(yard.map).not.toBeNull());
    return yard;
  };
  const live = (seconds: number): void => {
    for (let frame = 0; frame < seconds * 20; frame++) clock.step(50);
  };

  it("keeps a scene's map when another scene with the same map closes", async () => {
    const [below, above] = [await openYard(), await openYard()];
    live(0.5);
    const [one] = above.people;
    below.owner.destroy();
    live(0.2);
    expect([one!.destroyed, one!.y < 60]).toEqual([false, true]);
    live(1);
    expect([above.people, one!.destroyed]).toEqual([[], true]);
  });

  it('shows actors on a map only while the scene is visible', async () => {
    const yard = await openYard();
    const seen = [true, false, true].map((visible) => {
      yard.owner.visible = visible;
      live(0.5);
      return yard.people.length;
    });
    expect(seen).toEqual([1, 0, 1]);
    const [someone] = yard.people;
    yard.owner.destroy();
    expect(someone!.destroyed).toBe(true);
  });
});
