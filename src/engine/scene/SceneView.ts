import { Node } from '../Node';
import { buildScene } from './build';

/**
 * The base of the generated layout classes: builds its scene when it is made, and has the scene's named nodes as
 * members. Those are only typed, never initialised, or they would be wiped after this constructor.
 */
export class SceneView extends Node {
  static readonly scene: string = '';

  constructor() {
    super();
    const { scene } = this.constructor as typeof SceneView;
    if (scene) buildScene(this, scene);
  }
}
