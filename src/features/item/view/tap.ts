import type { Node } from '#engine/Node';
import type { ViewClass } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';

/** Opens a view and reports it under the control that was tapped. */
export function openFrom(control: Node, view: ViewClass, args?: unknown): void {
  BeMgr.it.bindView(view.NAME, BeTransVO.create(control));
  ViewMgr.it.push(view, args);
}
