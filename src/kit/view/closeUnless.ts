import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/**
 * For a feature's `refused`: closes a view once that is over for which she opened it, as all that she could do there would
 * be refused, too.
 */
export const closeUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
