import type { SceneValue } from '#engine/scene/description';

/**
 * How scenes are written. A scene lies beside its view and is a screen, a cell or a fragment; every script turns it into a typed
 * layout class, and editors complete it as you type. Most screens fill a frame and say little more:
 *
 *     { "shell": "page", "title": "花园", "counters": [100002, 100001], "body": "list", "cell": "personRow" }
 *
 * **Controls.** Each is an object, and its keys are its properties. The view knows it by its `var`.
 *
 *     { "type": "Label", "var": "lbName", "role": "name", "left": 0 }   a control of the engine
 *     { "frame": "price", "var": "cost", "size": 48, "right": 20 }      a fragment
 *     { "use": "kit/item/ItemBox", "var": "gift" }                      a class that has a scene of its own
 *     { "use": "kit/list/EmptyTip", "list": { "ref": "listGift" } }     it is told of another control of the scene
 *
 * **Frames** lie in `src/kit/frame/`; each says what it is for and takes. One can stand in three places:
 *
 *     "shell": "page"                    it is the scene: its controls are the view's own
 *     "body": "list"                     by its name in a slot: the same, and the scene's keys fill it too
 *     { "frame": "price", "var": "cost" } as a control, any number of times: its parts are `ui.cost.lbCount`
 *
 * What a frame takes are its values (`"title"`), slots for controls (`"body"`), and parts that are left out until the
 * scene gives their value (`"tabs": "花圃,温室"`) or names them (`"with": ["help"]`).
 *
 * **Changing a frame's controls**: `names` gives them the view's own names, `set` gives them other properties. Both
 * reach into fragments: `"names": { "cost.lbCount": "lbCost" }`.
 *
 * **Writing a frame**: `params` has its values and what they are unless a scene says so; `"{title}"` stands for one,
 * `"{counters.0}"` for the first of a list, and null leaves the property out. `slot` marks a place that scenes fill,
 * with what stands there otherwise, and `part` what can be left out.
 *
 * **Code** comes to a frame by its `use`: the class, which extends the layout class of the frame.
 *
 *     src/kit/frame/price.json   { "use": "kit/cell/Price", "params": { "size": 44 }, ... }
 *     src/kit/cell/Price.ts        export class Price extends PriceUI { show(item: ItemVO): void { ... } }
 */
export interface SceneSource extends NodeSource {
  /** The frame that this scene fills, or another scene that it changes. */
  shell?: string;
  /** Of a frame: what it is for. */
  about?: string;
  /** Of a frame: its values, with what they are unless a scene says so. */
  params?: Record<string, SceneValue>;
}

export interface NodeSource {
  type?: string;
  use?: string;
  frame?: string;
  var?: string;
  /** For the few properties that are called like a word of this language. */
  props?: Record<string, SceneValue>;
  /** Behaviours, with their properties. */
  scripts?: ScriptSource[];
  /** A text names a frame whose controls join the scene's own. */
  children?: (string | NodeSource)[];
  /** What a list repeats: a frame's name, the path of a class, or a control. */
  cell?: string | NodeSource;
  slot?: string;
  /** Only there when a scene switches it on; "!name": only when it doesn't. */
  part?: string;
  /** Parts of the frame that are switched on. */
  with?: string[];
  names?: Record<string, string | string[]>;
  set?: Record<string, Record<string, SceneValue>>;
  [property: string]: unknown;
}

export interface ScriptSource {
  use: string;
  props?: Record<string, SceneValue>;
  [property: string]: unknown;
}

/** The words of the language; all other keys are properties, or what a frame takes. */
export const WORDS = [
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
