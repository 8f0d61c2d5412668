import type { Node } from '#engine/Node';
import { BaseMediator } from './BaseMediator';

/** A generated layout class; its scene's name is the view's name. */
export interface Layout<U extends Node = Node> {
  readonly scene: string;
  new (): U;
}

export interface ViewBase<U extends Node> {
  readonly NAME: string;
  readonly fnId: number;
  readonly layout: Layout<U>;
  new <A = undefined>(name: string): BaseMediator<U, A>;
}

/**
 * What a view extends: its layout, the function that it belongs to, and the arguments that it needs.
 *
 *     export class PromoteDialog extends view(PromoteDialogUI, EFnId.player)<readonly [old: number, now: number]> {}
 */
export function view<U extends Node>(layout: Layout<U>, fnId = 0): ViewBase<U> {
  abstract class View<A> extends BaseMediator<U, A> {
    static override readonly NAME: string = layout.scene.slice(layout.scene.lastIndexOf('/') + 1);
    static override readonly fnId: number = fnId;
    static override readonly layout = layout;
  }
  return View as unknown as ViewBase<U>;
}
