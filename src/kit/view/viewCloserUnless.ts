import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/**
 * Creates a handler for refused requests. The handler closes the view if `isOn` returns false, for example because an
 * activity has ended. The server would then refuse further requests, too.
 */
export const viewCloserUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
