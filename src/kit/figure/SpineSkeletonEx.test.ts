/*
 * Dresses a small body skeleton with clothing files and checks what the figure shows, when
 * callbacks run and when unused files leave memory. Before each test, the loader is emptied, the
 * files are served anew and a figure with a loaded body is put on the stage. `late/sk.txt` stays
 * pending until a test calls `late`, so the test controls which file arrives last.
 */
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { packSkeleton, serveSkeletons } from '#engine/skeleton/fixture';
import { SpineManager } from './SpineManager';
import { SpineSkeletonEx } from './SpineSkeletonEx';

/**
 * The hip reaches x = 10 after one second and then holds that value while longer clothes keep the
 * animation running.
 */
const still = { idle: { bones: { hip: { translate: [{}, { time: 1, x: 10 }] } } } };
const body = {
  bones: [{ name: 'root' }, { name: 'hip', parent: 'root' }, { name: 'hand', parent: 'hip', x: 5 }],
  slots: [
    { name: 'body', bone: 'hip', attachment: 'a' },
    { name: 'hair', bone: 'hip', attachment: 'a' },
  ],
  skins: { default: { body: { a: {} }, hair: { a: {} } } },
  animations: { ...still, idle: { ...still.idle, slots: { hair: { attachment: [{ name: 'a' }] } } } },
};

/** Creates the skeleton data of a piece of clothing, which has one slot and one bone of its own. */
const piece = (name: string, animation: object = {}) => ({
  bones: [...body.bones, { name: `${name}_tip`, parent: 'hand', x: 1 }],
  slots: [
    { name: 'hair', bone: 'hip' },
    { name, bone: `${name}_tip`, attachment: 'a' },
  ],
  skins: { default: { [name]: { a: {} } } },
  animations: { idle: animation, unknown: {} },
});

/**
 * Each track covers one rule: the hair key hides the body's hair, the root track must have no
 * effect, the hand track must move the body's hand, and the tip's key at 3 seconds makes the
 * animation longer than the body's single second.
 */
const wig = piece('wig', {
  slots: { hair: { attachment: [{ name: null }] } },
  bones: {
    root: { translate: [{ x: 500 }] },
    hand: { translate: [{ y: 7 }] },
    wig_tip: { translate: [{ time: 0 }, { time: 3, x: 30 }] },
  },
});

/**
 * Answers the request for `late/sk.txt`; null makes the load fail.
 */
let late: (bytes: Uint8Array | null) => void;
let figure: SpineSkeletonEx;

/** Figure that lists its visible slots for the tests, from back to front. */
class Seen extends SpineSkeletonEx {
  get slots(): string[] {
    const order = this.pose?.drawOrder ?? [];
    return order.filter((slot) => slot.attachment).map((slot) => slot.data.name);
  }
}

const files = ['body/sk.txt', 'dress/sk.txt', 'wig/sk.txt', 'late/sk.txt'];
/**
 * Number of holds on each file, in the order of `files`; undefined if the file isn't in the
 * loader.
 */
const users = (): unknown[] => files.map((path) => loader.get<{ users: number }>(path)?.users);

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Destroyed figures let go of their files, so this comes before the loader is emptied.
  stage.destroyChildren();
  for (const path of loader.paths) loader.clear(path);
  serveSkeletons({
    'body/sk.txt': packSkeleton(body, ['a'], { body: 2, dress: 3, wig: 1, hair: 4 }),
    'dress/sk.txt': packSkeleton(piece('dress'), ['a']),
    'wig/sk.txt': packSkeleton(wig, ['a']),
    'late/sk.txt': new Promise((resolve) => {
      late = resolve;
    }),
  });
  figure = stage.addChild(new Seen());
  await new Promise<void>((done) => figure.loadAni('body/sk.txt', done));
});

const slots = (): string[] => (figure as Seen).slots;
const wear = (...paths: string[]): Promise<void> => new Promise((done) => figure.wear(paths, done));

describe('dressed figure', () => {
  it('wears exactly the chosen clothes, in the drawing order of the body', async () => {
    await wear('dress/sk.txt', 'wig/sk.txt');
    // The body's order numbers decide, not the order of the arguments: wig 1, body 2, dress 3.
    // Hair would follow with 4, but the wig hides it.
    expect(slots()).toEqual(['wig', 'body', 'dress']);
    await wear('dress/sk.txt');
    expect(slots()).toEqual(['body', 'dress', 'hair']);
    figure.clearParts();
    expect(slots()).toEqual(['body', 'hair']);
  });

  it("lets clothes animate the figure's hand, but not its root bone", async () => {
    await wear('wig/sk.txt');
    clock.step(1500);
    expect(figure.duration).toBe(3000);
    expect(figure.boneAt('root')).toEqual({ x: 0, y: 0 });
    expect(figure.boneAt('hip')!.x).toBeCloseTo(10);
    // Hip 10, hand 5 and tip 1 add up along the chain of bones. The tip's own track adds 15, which
    // is half of 30 after 1.5 of 3 seconds.
    expect(figure.boneAt('wig_tip')!.x).toBeCloseTo(10 + 5 + 1 + 15);
    // The file's y = 7 comes out as -7, because `boneAt` reports y in the opposite direction.
    expect(figure.boneAt('hand')!.y).toBeCloseTo(-7);
    figure.clearParts();
    expect(figure.boneAt('hand')!.y).toBeCloseTo(0);
  });

  it('shows only the last of many quick changes of clothes', async () => {
    const done = vi.fn();
    // The last round has i = 19, so the dress and the wig win. Callbacks of replaced choices
    // aren't dropped: they wait in the figure until no chosen file is loading.
    for (let i = 0; i < 20; i++) figure.wear([i % 2 ? 'dress/sk.txt' : 'late/sk.txt', 'wig/sk.txt'], done);
    await vi.waitFor(() => expect(done).toHaveBeenCalledTimes(20));
    late(packSkeleton(piece('late'), ['a']));
    await loader.idle();
    expect(done).toHaveBeenCalledTimes(20);
    // The wig comes first because it keeps its place in the `chosen` map, while the dress is
    // deleted and added again behind it.
    expect(figure.parts).toEqual(['wig/sk.txt', 'dress/sk.txt']);
    figure.destroy();
    // The figure holds a worn file twice, in `chosen` and in `worn`, and has to let go of both.
    expect(users()).toEqual([0, 0, 0, 0]);
  });

  it('keeps the old clothes until all new files are loaded or have failed', async () => {
    await wear('dress/sk.txt');
    const done = vi.fn();
    figure.wear(['wig/sk.txt', 'late/sk.txt'], done);
    await vi.waitFor(() => expect(loader.get('wig/sk.txt')).not.toBeNull());
    expect([figure.parts, done.mock.calls.length]).toEqual([['dress/sk.txt'], 0]);
    late(null);
    await loader.idle();
    // A failed file counts as finished, so the wig replaces the dress without it.
    expect([figure.parts, done.mock.calls.length]).toEqual([['wig/sk.txt'], 1]);
  });

  it('calls the `changeParts` callback even if the clothes are removed while loading', async () => {
    const done = vi.fn();
    figure.changeParts(['late/sk.txt'], done);
    figure.clearParts(['late/sk.txt']);
    // `clearParts` removes the only pending entry, so `dress` calls the waiting callback at once.
    expect(done).toHaveBeenCalledTimes(1);
    late(packSkeleton(piece('late'), ['a']));
    await loader.idle();
    expect(figure.parts).toEqual([]);
  });

  it('throws when clothes are put on a figure that was loaded with `fixedMode`', () => {
    figure.loadAni('body/sk.txt', null, false, true);
    expect(() => figure.changeParts(['dress/sk.txt'])).toThrow('Can not change part in fixed mode');
  });
});

describe('clothing files', () => {
  it('frees clothing files after five minutes without use, or immediately if forced', async () => {
    SpineManager.doNotRelease('body/sk.txt');
    await wear('dress/sk.txt', 'wig/sk.txt');
    await wear('wig/sk.txt');
    // One millisecond short of the limit; a file is freed as soon as its idle time reaches
    // 300,000.
    clock.step(299_999);
    SpineManager.releaseRes();
    expect(loader.get('dress/sk.txt')).not.toBeNull();
    clock.step(1);
    SpineManager.releaseRes();
    expect(loader.get('dress/sk.txt')).toBeNull();
    SpineManager.releaseRes(true);
    expect(loader.get('wig/sk.txt')).not.toBeNull();
    figure.destroy();
    SpineManager.releaseRes(true);
    expect(loader.paths).toEqual(['body/sk.png', 'body/sk.txt']);
  });

  it('frees unused clothing files earlier if there are too many', async () => {
    const { mostUnused } = SpineManager;
    onTestFinished(() => void (SpineManager.mostUnused = mostUnused));
    await wear('dress/sk.txt');
    // With 0, no unused file passes the count check, so the dress is freed when the wig arrives,
    // however recently it was worn.
    SpineManager.mostUnused = 0;
    await wear('wig/sk.txt');
    expect([loader.get('dress/sk.txt'), loader.get('wig/sk.txt')]).toEqual([null, expect.anything()]);
    figure.destroy();
    // `onDestroy` schedules the release with `callLater`, so the clock has to advance before the
    // wig is freed.
    clock.step(1);
    expect(loader.get('wig/sk.txt')).toBeNull();
  });

  it('frees unused clothing files when pictures need the memory', async () => {
    await wear('dress/sk.txt', 'wig/sk.txt');
    await wear('wig/sk.txt');
    // The dress hasn't been unused for long enough to be freed, so this only passes it to
    // `loader.retire`, after which `makeRoom` can drop it.
    SpineManager.releaseRes();
    loader.makeRoom(0);
    expect([loader.get('dress/sk.txt'), loader.get('wig/sk.txt')]).toEqual([null, expect.anything()]);
  });

  it('frees clothing files that were loaded after the figure was destroyed', async () => {
    figure.wear(['dress/sk.txt']);
    figure.destroy();
    // The load goes on without the figure, but nothing holds the file when it arrives, so it ages
    // like other unused files.
    await vi.waitFor(() => expect(loader.get('dress/sk.txt')).not.toBeNull());
    clock.step(300_000);
    SpineManager.releaseRes();
    expect(loader.get('dress/sk.txt')).toBeNull();
  });
});
