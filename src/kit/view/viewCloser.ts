import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';

/** For news after which some views have nothing to show or to ask any more. The upper ones come first. */
export const viewCloser =
  (...names: readonly ViewName[]) =>
  (): void => {
    for (const name of names) ViewMgr.it.getMediator(name)?.destroy();
  };
