import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';

/** Returns a listener that closes the given views. List the topmost view first. */
export const viewCloser =
  (...names: readonly ViewName[]) =>
  (): void => {
    for (const name of names) ViewMgr.it.getMediator(name)?.destroy();
  };
