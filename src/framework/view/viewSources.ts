import { hooks } from '#engine/hooks';
import { gameHooks } from '../hooks';
import { Language } from '../Language';
import { SocketMgr } from '../net/SocketMgr';
import type { ViewClass } from './BaseMediator';

/** Function that imports a view's module. The module exports the view class under the view's name. */
export type ViewSource = () => Promise<object>;

const sources = new Map<string, ViewSource>();
const known = new Map<string, ViewClass>();

/** Registers all views at start-up. Their code is loaded when they are first opened. */
export function registerViews(views: Readonly<Record<string, ViewSource>>): void {
  for (const [name, source] of Object.entries(views)) sources.set(name, source);
}

/** Class of a view; undefined while the view's code isn't loaded. */
export const loadedView = (name: string): ViewClass | undefined => known.get(name);
/** Names of all views, including those whose code isn't loaded yet. */
export const viewNames = (): string[] => [...sources.keys()];

/** Loads a view's code. Returns undefined after an error. `quiet` hides the busy overlay and the error message. */
export async function loadView(name: string, quiet = false): Promise<ViewClass | undefined> {
  const there = known.get(name);
  if (there) return there;
  if (!quiet) {
    gameHooks.showBusy(true);
    SocketMgr.it.probe();
  }
  try {
    const source = sources.get(name);
    if (!source) throw new Error(`There is no view "${name}".`);
    const view = ((await source()) as Record<string, ViewClass>)[name]!;
    known.set(name, view);
    return view;
  } catch (error) {
    hooks.failed(error, `loading ${name}`);
    if (!quiet) gameHooks.showTips(Language.loadingFailed);
    return undefined;
  } finally {
    if (!quiet) gameHooks.showBusy(false);
  }
}
