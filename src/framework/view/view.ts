import type { Node } from '#engine/Node';
import { BaseMediator } from './BaseMediator';

/** Layout class, generated from a scene file. `scene` is the file's path; the path's last part is the view's name. */
export interface Layout<U extends Node = Node> {
  readonly scene: string;
  new (): U;
}

interface ViewStatics<U extends Node> {
  readonly NAME: string;
  readonly fnId: number;
  readonly layout: Layout<U>;
}

/** Base class that `view` creates: a `BaseMediator` with the layout `U`. */
export interface ViewBase<U extends Node> extends ViewStatics<U> {
  new <A = undefined>(name: string): BaseMediator<U, A>;
}

type Mediators = abstract new (name: string) => BaseMediator<any, any>;
type ViewOn<U extends Node, B extends Mediators> = ViewStatics<U> & {
  new (name: string): InstanceType<B> & { readonly ui: U; readonly view: U };
  new <A>(name: string): InstanceType<B> & { readonly ui: U; readonly view: U; args: A };
};

/** Creates the base class of a view: `class HelpDialog extends view(HelpDialogUI, fnId)<OpeningArguments> {}`. */
export function view<U extends Node>(layout: Layout<U>, fnId?: number): ViewBase<U>;
export function view<U extends Node, B extends Mediators>(layout: Layout<U>, fnId: number, base: B): ViewOn<U, B>;
export function view(layout: Layout, fnId = 0, base: Mediators = BaseMediator): unknown {
  abstract class View extends (base as typeof BaseMediator) {
    static override readonly NAME: string = layout.scene.slice(layout.scene.lastIndexOf('/') + 1);
    static override readonly fnId: number = fnId;
    static override readonly layout = layout;
  }
  return View;
}
