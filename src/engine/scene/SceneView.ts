import { Node } from '../Node';
import { buildChildren, buildScene, viewNameOf } from './build';
import { type NodeClass, nodeClasses, type ScriptClass, scriptClasses } from './classes';
import { type NodeDescription, sceneTable } from './description';

/** Scene as JSON text, with the control and script classes that the scene refers to by path. */
export interface SceneContent {
  readonly text: string;
  readonly nodes: Readonly<Record<string, NodeClass>>;
  readonly scripts: Readonly<Record<string, ScriptClass>>;
}

/**
 * Base class of the generated layout classes: builds the scene and assigns its named nodes to members. Don't initialise
 * these members in a subclass: that would overwrite the nodes.
 */
export class SceneView extends Node {
  static readonly scene: string = '';
  static readonly parts?: () => SceneContent;
  /** Layout to build instead of `scene`, if another scene contains this view with a changed layout. */
  static readonly tree?: NodeDescription;
  /** Whether the view opens as a dialog: above the current view, with a dark overlay between them. */
  isDialog = false;
  /** Whether a tap outside closes the dialog. */
  closesOnSide = true;
  /** Whether a tap inside closes the view. Taps on controls that handle clicks don't. */
  closesOnTap = false;
  /** Whether the view opens and closes with an animation. */
  hasEffect = true;
  /** Space to leave above the dialog in pixels, for example for the picture of a character. */
  headroom = 0;

  constructor() {
    super();
    const type = this.constructor as typeof SceneView;
    // Subclasses of a layout class inherit `scene`. Analytics report them by that scene's name, such as "PackRow".
    if (!Object.hasOwn(type, 'scene')) this.$varName = partName(type.scene);
    registerScene(type);
    if (type.tree) buildChildren(this, type.tree, viewNameOf(type.scene));
    else if (type.scene) buildScene(this, type.scene);
  }
}

/** Converts the name of a scene to that of a class: "packRow" becomes "PackRow". */
function partName(scene: string): string {
  const name = scene.slice(scene.lastIndexOf('/') + 1);
  return name.charAt(0).toUpperCase() + name.slice(1);
}

const registeredScenes = new Set<string>();

/** Registers a scene and the classes that it uses, unless that has been done already. */
function registerScene({ scene, parts }: typeof SceneView): void {
  if (!parts || registeredScenes.has(scene)) return;
  registeredScenes.add(scene);
  const { text, nodes, scripts } = parts();
  nodeClasses.add(nodes);
  scriptClasses.add(scripts);
  sceneTable.offer(scene, text);
}
