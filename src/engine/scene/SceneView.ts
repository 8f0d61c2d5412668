import { Node } from '../Node';
import { buildScene, buildTree, viewNameOf } from './build';
import { type NodeClass, nodeClasses, type ScriptClass, scriptClasses } from './classes';
import { type NodeDescription, sceneTable } from './description';

/** What a layout brings along: its description as JSON text, and the classes that it names. */
export interface SceneParts {
  readonly text: string;
  readonly nodes: Readonly<Record<string, NodeClass>>;
  readonly scripts: Readonly<Record<string, ScriptClass>>;
}

/**
 * The base of the generated layout classes: builds its scene when it is made, and has the scene's named nodes as
 * members. Those are only typed, never initialised, or they would be wiped after this constructor.
 */
export class SceneView extends Node {
  static readonly scene: string = '';
  static readonly parts?: () => SceneParts;
  /** In place of its scene, when another one changed it. */
  static readonly tree?: NodeDescription;
  /** Opens over what was there, under a mask. */
  isDialog = false;
  /** A tap beside the dialog closes it. */
  closesOnSide = true;
  /** So does one on it, where nothing else hears it. */
  closesOnTap = false;
  /** Comes and goes with a movement. */
  hasEffect = true;
  /** So many points above the dialog stay on the screen: somebody stands there. */
  headroom = 0;

  constructor() {
    super();
    const type = this.constructor as typeof SceneView;
    // A class of its own is a part of a screen, known by its scene; whole screens are known by their views.
    if (!Object.hasOwn(type, 'scene')) this.$varName = partName(type.scene);
    provide(type);
    if (type.tree) buildTree(this, type.tree, viewNameOf(type.scene));
    else if (type.scene) buildScene(this, type.scene);
  }
}

/** Frames begin with a small letter, classes don't. */
function partName(scene: string): string {
  const name = scene.slice(scene.lastIndexOf('/') + 1);
  return name.charAt(0).toUpperCase() + name.slice(1);
}

const provided = new Set<string>();

/** Makes known what the scene names, when it is first needed. */
function provide({ scene, parts }: typeof SceneView): void {
  if (!parts || provided.has(scene)) return;
  provided.add(scene);
  const { text, nodes, scripts } = parts();
  nodeClasses.add(nodes);
  scriptClasses.add(scripts);
  sceneTable.offer(scene, text);
}
