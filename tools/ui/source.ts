import type { SceneValue } from '#engine/scene/description';

/**
 * Format of the scene files. A scene is stored beside its view, and describes a screen, a list cell or a fragment. The
 * tools generate a typed layout class from each scene, and a schema with which editors complete scene files. Most
 * screens only fill a frame, which is a reusable layout:
 *
 *     { "shell": "page", "title": "花园", "counters": [100002, 100001], "body": "list", "cell": "personRow" }
 *
 * **Controls.** Each control is an object, and its keys are its properties. `var` is its name in the view's code.
 *
 *     { "type": "Label", "var": "lbName", "role": "name", "left": 0 }   a control of the engine
 *     { "frame": "price", "var": "cost", "size": 48, "right": 20 }      a fragment: a frame as a control
 *     { "use": "kit/item/ItemBox", "var": "gift" }                      a class that has a scene of its own
 *     { "use": "kit/list/EmptyTip", "list": { "ref": "listGift" } }     a class, with a reference to another control
 *
 * **Frames** are reusable layouts in `src/kit/frame/`. `about` describes the purpose of each. They can be used in three
 * ways:
 *
 *     "shell": "page"                     as the scene itself: the frame's controls become members of the view
 *     "body": "list"                      in a slot of another frame: its controls become members of the view, too
 *     { "frame": "price", "var": "cost" } as a control, any number of times: its controls are `ui.cost.lbCount` etc.
 *
 * A frame accepts values (`"title"`), slots for controls (`"body"`), and optional parts. If the scene puts another frame
 * into a slot, it sets the values of that frame in the same way. A part is left out unless the scene gives its value
 * (`"tabs": "花圃,温室"`) or lists it (`"with": ["help"]`).
 *
 * **Changing the controls of a frame**: `names` gives them additional names in the view, and `set` changes their
 * properties. Both also work for controls inside fragments: `"names": { "cost.lbCount": "lbCost" }`.
 *
 * **Writing a frame**: `params` lists its values with their defaults. `"{title}"` inserts a value, `"{counters.0}"` the
 * first element of a list, and a value of null removes the property. `slot` marks a place that scenes can fill; its
 * `children` are the default content. `part` marks an optional control.
 *
 * **Code**: `use` names the class of a frame. This class extends the layout class of the frame.
 *
 *     src/kit/frame/price.json   { "use": "kit/cell/PriceTag", "params": { "size": 44 }, ... }
 *     src/kit/cell/PriceTag.ts   export class PriceTag extends PriceUI { show(item: ItemVO): void { ... } }
 */
export interface SceneSource extends NodeSource {
  /** Frame that this scene fills, or another scene that it extends. */
  shell?: string;
  /** Purpose of a frame, which editors show as its description. */
  about?: string;
  /** Values that a frame accepts, with their defaults. */
  params?: Record<string, SceneValue>;
}

/** Control in a scene file. `expandSource` fills in its frames and placeholders, which gives a `NodeDescription`. */
export interface NodeSource {
  type?: string;
  use?: string;
  frame?: string;
  var?: string;
  /** Properties of the control that have the same name as a keyword, such as "type". */
  props?: Record<string, SceneValue>;
  /** Behaviours of the control, with their properties. */
  scripts?: ScriptSource[];
  /** Controls inside this one. A string is the name of a frame, whose controls are added to those of the scene. */
  children?: (string | NodeSource)[];
  /** Content of each row in a list: the name of a frame, the path of a class, or a control. */
  cell?: string | NodeSource;
  slot?: string;
  /**
   * Name of the optional part that this control belongs to. "!name" includes the control only while that part is off.
   */
  part?: string;
  /** Names of the optional parts to include from the frame that this scene or control uses. */
  with?: string[];
  names?: Record<string, string | string[]>;
  set?: Record<string, Record<string, SceneValue>>;
  [property: string]: unknown;
}

/** Behaviour of a control in a scene file: the path of its class (`use`), and its properties. */
export interface ScriptSource {
  use: string;
  props?: Record<string, SceneValue>;
  [property: string]: unknown;
}

/** Keywords of the scene files. All other keys are properties of a control, or values and slots of a frame. */
export const SCENE_KEYWORDS = [
  '$schema',
  'about',
  'cell',
  'children',
  'frame',
  'names',
  'params',
  'part',
  'props',
  'scripts',
  'set',
  'shell',
  'slot',
  'type',
  'use',
  'with',
] as const;
