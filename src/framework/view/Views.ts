import type { BaseMediator, ViewClass } from './BaseMediator';

/** Classes of all views by name. Empty here: the generated list of views adds them to this interface. */
// biome-ignore lint/suspicious/noEmptyInterface: extended by the generated list
export interface Views {}

export type ViewName = keyof Views & string;

/** Reference to a view: its class, or its name. With a name, the view's code is loaded on first use. */
export type ViewRef = ViewName | ViewClass;

export const getViewName = (view: ViewRef | string): string => (typeof view === 'string' ? view : view.NAME);

type ArgsOf<V extends ViewRef> = V extends ViewName
  ? Views[V] extends BaseMediator<any, infer A>
    ? A
    : never
  : V extends ViewClass<infer A>
    ? A
    : never;

/** Rest parameters of functions that open a view: the view's arguments, optional if the view opens without them. */
export type ViewArgs<V extends ViewRef> =
  undefined extends ArgsOf<V> ? readonly [args?: ArgsOf<V>] : readonly [args: ArgsOf<V>];
