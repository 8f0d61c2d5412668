import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/** Returns a handler for refused requests: closes the view if it can't be used any more (`isOn` is false). */
export const viewCloserUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
