import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { afterAll, expect, inject, it } from 'vitest';
import { hooks } from '#engine/hooks';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { Clock } from '#world/Clock';
import { endRecruitWeek, runAllActivities } from '#world/testing/past';
import { describeUnclearedProxies } from './driver/describeUnclearedProxies';
import { filesOfViews } from './driver/filesOfViews';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

declare module 'vitest' {
  interface ProvidedContext {
    /**
     * Part of the views that this process tests: those whose position modulo `of` is `index`. Other processes test the
     * rest.
     */
    share: { readonly index: number; readonly of: number };
    /** Folders whose views are tested; all views if empty. */
    viewsIn: readonly string[];
  }
}

// The clock stands still: updates at the start of a minute would look like resource leaks of the open view.
const stoppedClock = new Clock(() => Date.UTC(2026, 5, 1, 4));
afterAll(runAllActivities());
await startTestGame((world) => void world.events.on('created', endRecruitWeek), { clock: stoppedClock });

const failures: string[] = [];
hooks.failed = (error, where) => void failures.push(`${where}: ${(error as Error).stack}`);

const { index, of } = inject('share');
const files = await filesOfViews();
const folders = inject('viewsIn');
const isAsked = (view: string): boolean =>
  folders.length === 0 || folders.some((folder) => files.get(view)?.startsWith(folder));
const views = driver.allViews().filter((view, i) => isAsked(view) && i % of === index);

/** Last mediator of each view, by the view's name. Weak references show whether a closed view is still in memory. */
const opened = new Map<string, WeakRef<object>>();

async function openAndClose(view: string): Promise<void> {
  try {
    await driver.open(view);
    const mediator = ViewMgr.it.getMediator(view);
    if (mediator) opened.set(view, new WeakRef(mediator));
    await driver.advance(500);
  } catch (error) {
    failures.push(`${view}, with what samples.ts of its feature hands it: ${(error as Error).stack}`);
  }
  // Closing some views opens another one.
  do {
    for (const open of driver.views().reverse()) await driver.closeView(open);
    await driver.advance(500);
  } while (driver.views().length > 0);
  // Free the figures and clothes that are cached for the next view.
  gameHooks.collectGarbage();
}

// Each round through all views is a test of its own with its own time limit, because it takes a minute on a busy
// machine.
it('opens and closes every view without an error', async () => {
  for (const view of views) await openAndClose(view);
  expect(failures).toEqual([]);
});

/**
 * Opens and closes a view. Returns the resource counts before and after, or nothing if the view has released all
 * resources.
 */
async function findLeak(view: string): Promise<object | undefined> {
  const before = driver.counts();
  await openAndClose(view);
  // Repeat the check until it succeeds: pending responses and visible tips release their resources later.
  const isClean = (): boolean => {
    AutoAssetMgr.it.clearAsset();
    const now = driver.counts();
    // Fewer objects than before are fine: a badge may have disappeared since then.
    return Object.entries(before).every(([what, count]) => now[what as keyof typeof now] <= count);
  };
  return driver.until(isClean).then(
    () => undefined,
    () => ({ view, before, after: driver.counts() }),
  );
}

it('releases all resources of each view that closes for the second time', async () => {
  // Wait until the badges (red dots on icons) are updated: a badge that appears later would look like a leak.
  await driver.settle();
  const traces: object[] = [];
  for (const view of views) {
    // Repeat a failed check: a game timer that starts during the first check would look like a leak.
    const trace = (await findLeak(view)) && (await findLeak(view));
    if (trace) traces.push(trace);
  }
  expect(traces).toEqual([]);
});

it('uses the same texture memory before and after all views open a third time', async () => {
  const held = (): object => ({ textures: driver.counts().textures, MB: driver.textureMB() });
  const before = held();
  for (const view of views) await openAndClose(view);
  expect(held()).toEqual(before);
});

it('keeps no closed view in memory', async () => {
  setFlagsFromString('--expose_gc');
  const collect: () => void = runInNewContext('gc');
  // Wait for pending responses, which may still refer to a view.
  for (let round = 0; round < 3; round++) {
    await driver.settle();
    collect();
  }
  expect([...opened].flatMap(([view, ref]) => (ref.deref() ? view : []))).toEqual([]);
});

it("leaves no player data in the client's proxies after a logout", async () => {
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(describeUnclearedProxies()).toEqual([]);
});
