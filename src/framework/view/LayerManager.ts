import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';

/** Layers above all views, for rolling notices and the loading overlay. The views are in the layers of `LayerMgr`. */
export class LayerManager {
  static readonly mainUI = layer('mainUI');
  static readonly uiLayer = layer('uiLayer');
  static readonly topUILayer = layer('topUILayer');
  static readonly popUpLayer = layer('popUpLayer');
  static readonly effectLayer = layer('effectLayer');
  static readonly tipsLayer = layer('tipsLayer');
  static readonly guideLayer = layer('guideLayer');
  static readonly loadLayer = layer('loadLayer');
  static readonly container = layer('layerManager');

  /** Adds the layers of `LayerManager` to the stage, above the game canvas and aligned with it. */
  static init(canvas: Node): void {
    const { container } = LayerManager;
    if (container.parent) return;
    container.size(canvas.width, canvas.height).scale(canvas.scaleX).pos(canvas.x, canvas.y);
    container.mouseEnabled = true;
    LayerManager.guideLayer.mouseEnabled = true;
    for (const one of [
      LayerManager.mainUI,
      LayerManager.uiLayer,
      LayerManager.topUILayer,
      LayerManager.popUpLayer,
      LayerManager.effectLayer,
      LayerManager.tipsLayer,
      LayerManager.guideLayer,
      LayerManager.loadLayer,
    ]) {
      container.addChild(one.size(canvas.width, canvas.height));
    }
    stage.addChild(container);
  }
}

function layer(name: string): Node {
  const node = new Node();
  node.name = name;
  node.mouseThrough = true;
  return node;
}
