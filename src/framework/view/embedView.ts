import type { Node } from '#engine/Node';
import { AppFacade } from '../facade/AppFacade';
import type { BaseMediator, ViewClass } from './BaseMediator';

/** Makes a node always as large as its parent. Taps on empty areas of the node reach the nodes behind it. */
export function fillParent<T extends Node>(node: T): T {
  Object.assign(node, { left: 0, right: 0, top: 0, bottom: 0, mouseThrough: true });
  return node;
}

/** Opens a view as a page of another view. The page fills `box` and isn't on the stack of `ViewMgr`. */
export function embedView(type: ViewClass, name: string, args: unknown, box: Node): BaseMediator {
  const page = new type(name);
  page.args = args;
  page.init();
  box.addChild(fillParent(page.getViewComponent()));
  AppFacade.it.registerMediator(page);
  return page;
}
