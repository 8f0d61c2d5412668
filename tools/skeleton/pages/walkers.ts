import { loader } from '#engine/load/Loader';
import { Node, type XY } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Actor, EActorType } from '#kit/map/actor/Actor';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import { MoveBehavior } from '#kit/map/actor/behaviors';
import { MapCrowd } from '#kit/map/MapCrowd';
import { showStage } from './show';

/** Number of figures in this benchmark for walking characters. They walk between walls and are sorted by depth. */
const COUNT = 50;
const SIZE = 24;
const WALLS = [6, 7, 12, 17];

class Passer extends Actor {
  override getUrl(): string {
    return `effect/people/passer${Number(this.extInfo) % 10}.sk`;
  }
}

const cells = Array.from({ length: SIZE * SIZE }, (_, i) =>
  WALLS.includes(i % SIZE) && i / SIZE > 4 && i / SIZE < 19 ? 3 : 2,
);
const map = {
  orientation: 'isometric',
  width: SIZE,
  height: SIZE,
  tilewidth: 64,
  tileheight: 32,
  layers: [{ name: 'barrier', data: cells }],
  tilesets: [{ firstgid: 1, name: 'gridValue', tilecount: 3, columns: 3, image: 'barrier.png' }],
};

const frame = await showStage('#f3dfc2');
const fetch = loader.requests.fetch;
loader.requests.fetch = (url) =>
  url.endsWith('walls.json') ? Promise.resolve(new TextEncoder().encode(JSON.stringify(map))) : fetch(url);

let seed = 7;
const chance = (below: number): number => {
  seed = (seed * 48_271) % 2_147_483_647;
  return seed % below;
};

/** Map on which every figure keeps walking to another random free cell. */
class Street extends MapCrowd {
  readonly mapName = 'walls';
  readonly arrived: Promise<unknown>[] = [];

  open(): void {
    for (let look = 0; look < COUNT; look++) this.arrived.push(this.arrive(look));
  }

  private arrive(look: number): Promise<unknown> {
    return new Promise((loadedCallback) => {
      const vo = { type: EActorType.Industry, refId: 1, mediatorName: '', loadedCallback };
      this.enter(ActorFactory.createActor(vo, look)!.scale(0.6), this.free());
    });
  }

  private free(): XY {
    const { mapData } = this.map!;
    for (;;) {
      const [x, y] = [chance(SIZE), chance(SIZE)];
      if (mapData.isMoveable(x, y)) return mapData.standingPlaceOf(x, y);
    }
  }

  next({ x, y }: Actor): MoveBehavior {
    const goal = this.free();
    return new MoveBehavior(this.map!.findPath(x, y, goal.x, goal.y, true));
  }
}

ActorFactory.register(EActorType.Industry, Passer);
const street = stage.addChild(new Node()).addScript(Street);
while (street.arrived.length === 0) {
  frame(1000 / 60);
  await new Promise(requestAnimationFrame);
}
const ground = street.owner.draw;
for (const [i, cell] of cells.entries()) {
  const { x, y } = street.map!.mapData.placeOf(i % SIZE, Math.floor(i / SIZE));
  ground
    .poly([x, y, x + 32, y + 16, x, y + 32, x - 32, y + 16])
    .fill(cell === 3 ? '#d9a87c' : i % 2 ? '#fbeed6' : '#f8e6c8');
}
await Promise.all(street.arrived);

const times: number[] = [];
for (let i = 0; i < 400; i++) {
  const start = performance.now();
  frame(1000 / 60);
  times.push(performance.now() - start);
  // Let the GPU process catch up. This wait isn't part of the measured time.
  await new Promise(requestAnimationFrame);
}
const warm = times.slice(100).sort((a, b) => a - b);
const share = (part: number): string => warm[Math.floor(warm.length * part)]!.toFixed(1);
document.body.dataset.report = `${COUNT} walkers: JavaScript time per frame ${share(0.5)} ms (median), ${share(0.95)} ms (95th percentile)`;
document.title = 'ready';
