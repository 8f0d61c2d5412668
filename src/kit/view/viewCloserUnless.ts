import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/**
 * Returns a handler for a feature's `refused`. After a refused request, the handler closes the view if `isOn` returns
 * false: the activity has then ended, and the server would refuse further requests, too.
 */
export const viewCloserUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
