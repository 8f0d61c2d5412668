import type { ViewName } from '#framework/view/Views';
import { viewCloser } from './viewCloser';

/** Creates a handler for refused requests: closes the view if `isOn` returns false, such as after an activity. */
export const viewCloserUnless =
  <A>(view: ViewName, isOn: (asked: A) => boolean) =>
  (asked: A): void => {
    if (!isOn(asked)) viewCloser(view)();
  };
