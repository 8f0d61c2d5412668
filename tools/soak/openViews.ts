import { clock } from '#engine/Clock';
import { List } from '#engine/ui/List';
import { Tab } from '#engine/ui/Tab';
import type { ViewClass } from '#framework/view/BaseMediator';
import { MAIN_CITY_VIEW, ViewMgr } from '#framework/view/ViewMgr';
import { SECOND } from '#world/Clock';
import { driver } from './page';
import { findSelectable, readControls } from './readControls';

const FRAME = 100;
const LONG_FRAME = 250;
/** Duration of the longest animation in the main city, where the light changes slowly. */
const CITY_ANIMATION = 7 * SECOND;

interface Opening {
  readonly type: ViewClass;
  readonly args: unknown;
}

/** An open view, with all that is needed to open it again. */
export interface OpenView extends Opening {
  readonly name: string;
  /** Selected index of each tab bar and list, by path. */
  readonly selected: ReadonlyMap<string, number>;
}

/** An open view, and what the player sees of its controls, by path. */
export interface Reading extends OpenView {
  readonly controls: ReadonlyMap<string, string>;
}

/** Latest arguments of each view, by name. */
const openings = new Map<string, Opening>();

/** Remembers how views are opened, so that `openAgain` can repeat it. */
export function rememberOpenings(): void {
  ViewMgr.it.pushMediator = (name, type, args, done) => {
    openings.set(name, { type, args });
    ViewMgr.prototype.pushMediator.call(ViewMgr.it, name, type, args, done);
  };
}

/** Lets time pass in long frames, which is faster than `pass`. */
export async function wait(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= LONG_FRAME) {
    clock.step(LONG_FRAME - FRAME);
    await driver.nextFrame();
  }
}

/** Waits until the animations of a view have ended. */
export const settle = (name: string | undefined, ms: number): Promise<void> =>
  wait(name === MAIN_CITY_VIEW ? CITY_ANIMATION : ms);

export function describeView(name: string): OpenView {
  const selected = [...findSelectable(ViewMgr.it.getMediator(name)!.view)];
  return {
    name,
    ...openings.get(name)!,
    selected: new Map(selected.map(([path, { selectedIndex }]) => [path, selectedIndex])),
  };
}

/** Reads an open view. Scrolls all lists to their start before, because they only have cells for visible elements. */
async function read(name: string): Promise<Reading | null> {
  const view = ViewMgr.it.getMediator(name)?.view;
  for (const list of view ? findSelectable(view).values() : []) if (list instanceof List) list.scrollTo(0);
  await wait(SECOND);
  return ViewMgr.it.getMediator(name) && { ...describeView(name), controls: readControls(view!) };
}

/** Reads these views from top to bottom. Closes each one, so that the next one is visible. */
export async function readAndClose(names: readonly string[]): Promise<Reading[]> {
  const readings = new Map<string, Reading>();
  while (readings.size < names.length) {
    const top = ViewMgr.it.getTop();
    if (!top) break;
    const name = top.mediatorName;
    const reading = names.includes(name) && !readings.has(name) && (await read(name));
    if (reading) readings.set(name, reading);
    top.destroy();
    await wait(SECOND);
  }
  ViewMgr.it.popAll();
  await wait(SECOND);
  return [...readings.values()].reverse();
}

/**
 * Closes all views, and opens these with the same arguments, tabs and selected list entries. Reads each one after `ms`
 * milliseconds. Returns null for views that didn't open.
 */
export async function openAgain(views: readonly OpenView[], ms = SECOND): Promise<(Reading | null)[]> {
  ViewMgr.it.popAll();
  await wait(SECOND / 2);
  const readings: (Reading | null)[] = [];
  for (const { name, type, args, selected } of views) {
    ViewMgr.it.push<any>(type, args);
    await settle(name, ms);
    for (const [path, index] of selected) {
      const view = ViewMgr.it.getMediator(name)?.view;
      const control = view && findSelectable(view).get(path);
      if (!control || control.selectedIndex === index) continue;
      // Views can have fewer tabs when they open again.
      if (control instanceof Tab && index >= control.items.length) continue;
      control.selectedIndex = index;
      await wait(SECOND);
    }
    readings.push(await read(name));
  }
  return readings;
}
