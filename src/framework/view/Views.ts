import type { BaseMediator, ViewClass } from './BaseMediator';

/** Every view of the game by its name; the generated list fills it in. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the generated list
export interface Views {}

export type ViewName = keyof Views & string;

/** A class that is loaded, or the name of a view that comes when it is first needed. */
export type ViewRef = ViewName | ViewClass;

export const nameOf = (view: ViewRef | string): string => (typeof view === 'string' ? view : view.NAME);

type ArgsOf<V extends ViewRef> = V extends ViewName
  ? Views[V] extends BaseMediator<any, infer A>
    ? A
    : never
  : V extends ViewClass<infer A>
    ? A
    : never;

/** What follows a view in a call: nothing has to, where it needs no arguments. */
export type With<V extends ViewRef> =
  undefined extends ArgsOf<V> ? readonly [args?: ArgsOf<V>] : readonly [args: ArgsOf<V>];
