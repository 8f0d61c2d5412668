import { Node } from '#engine/Node';
import { ScreenAdapter } from './ScreenAdapter';

/** Display layers from back to front. */
export enum ELayerType {
  Scene = 0,
  MainUI = 1,
  UI = 2,
  Guide = 3,
  Tips = 4,
  Top = 5,
  Logo = 6,
}

export class Layer extends Node {
  layerType = ELayerType.Scene;

  static create(type: ELayerType, parent: Node): Layer {
    const layer = ScreenAdapter.adjustSize(new Layer());
    layer.layerType = type;
    layer.name = ELayerType[type];
    layer.mouseEnabled = true;
    layer.mouseThrough = true;
    return parent.addChild(layer);
  }

  /**
   * Adds a view to the layer. Views that have exactly the design size are enlarged to the size of the layer, which is
   * taller on tall screens.
   */
  override addChildAt<T extends Node>(child: T, index: number): T {
    if (child.width === ScreenAdapter.designW && child.height === ScreenAdapter.designH) {
      child.size(this.width, this.height);
    }
    return super.addChildAt(child, index);
  }
}
