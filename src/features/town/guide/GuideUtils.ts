import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Layer } from '#framework/view/Layer';
import { ViewMgr } from '#framework/view/ViewMgr';

export interface Rect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

interface Collects {
  collectGuideNode?(): void;
}

export const GuideUtils = {
  /** Whether the control is visible, and no other view prevents a tap on it. */
  isTop(control: Node): boolean {
    if (!control.isSeen || !isOnScreen(control)) return false;
    let root = control;
    while (root.parent && !(root.parent instanceof Layer)) root = root.parent;
    if (!root.parent) return false;
    const top = ViewMgr.it.getTop();
    if (!top) return true;
    const above = (root.parent as Layer).layerType - top.getLayerType();
    return above > 0 || (above === 0 && root === top.getViewComponent());
  },

  /**
   * Calls `collectGuideNode` of all scripts on a node and its descendants, so that they register their controls for the
   * guide.
   */
  collectTarget(node: Node): void {
    for (const script of node.scripts) (script as Collects).collectGuideNode?.();
    for (const child of node.children) GuideUtils.collectTarget(child);
  },

  /** Bounds of a control in stage coordinates. */
  getGlobalRect(control: Node): Rect {
    const { x, y } = control.localToGlobal({ x: 0, y: 0 });
    const end = control.localToGlobal({ x: control.width, y: control.height });
    return { x: Math.min(x, end.x), y: Math.min(y, end.y), width: Math.abs(end.x - x), height: Math.abs(end.y - y) };
  },
};

/** Whether the centre of a control is on the screen. The guide's hand points to the centre. */
function isOnScreen(control: Node): boolean {
  const { x, y } = control.centre();
  return x >= 0 && y >= 0 && x < stage.width && y < stage.height;
}
