import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/**
 * Returns a handler for a feature's `refused`. It closes the view if `isOn` returns false: then the occasion is over,
 * and further requests would be refused, too.
 */
export const viewCloserUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
