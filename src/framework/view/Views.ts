import type { BaseMediator, ViewClass } from './BaseMediator';

/** All views of the game by name. The generated list of views extends this interface. */
// biome-ignore lint/suspicious/noEmptyInterface: extended by the generated list
export interface Views {}

export type ViewName = keyof Views & string;

/** View class, or the name of a view whose code is loaded when it is first needed. */
export type ViewRef = ViewName | ViewClass;

export const nameOf = (view: ViewRef | string): string => (typeof view === 'string' ? view : view.NAME);

type ArgsOf<V extends ViewRef> = V extends ViewName
  ? Views[V] extends BaseMediator<any, infer A>
    ? A
    : never
  : V extends ViewClass<infer A>
    ? A
    : never;

/** Arguments that follow a view in a call. Optional if the view can open without them. */
export type ViewArgs<V extends ViewRef> =
  undefined extends ArgsOf<V> ? readonly [args?: ArgsOf<V>] : readonly [args: ArgsOf<V>];
