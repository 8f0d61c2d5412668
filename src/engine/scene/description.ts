export type SceneValue =
  string | number | boolean | null | readonly SceneValue[] | { readonly [key: string]: SceneValue };
/** Property values of a node or script in a scene. */
export type SceneProps = Readonly<Record<string, SceneValue>>;

/** Node of a scene in the format that `buildScene` reads, after reusable layouts ("frames") have been expanded. */
export interface NodeDescription {
  /** Name of an engine control, such as "Image". */
  readonly type?: string;
  /** Path of a game class that replaces the plain control. */
  readonly use?: string;
  /** Property values. `{"ref": "name"}` stands for the node with that name. */
  readonly props?: SceneProps;
  readonly scripts?: readonly ScriptDescription[];
  readonly children?: readonly NodeDescription[];
  /** Template for the cells of a list: the path of a class, or a description. */
  readonly cell?: string | NodeDescription;
  /** Additional members of the view that refer to this node, besides the name in its "var" property. */
  readonly names?: readonly string[];
  /** Whether named children become members of this node instead of the surrounding scene. */
  readonly own?: boolean;
  /** Properties of nodes inside this control, and view members that refer to them, by path such as "box.label". */
  readonly inner?: Readonly<Record<string, { readonly names?: readonly string[]; readonly props?: SceneProps }>>;
}

/** Component that a scene adds to a node. `use` is the path of its `Script` class. */
export interface ScriptDescription {
  readonly use: string;
  readonly props?: SceneProps;
}

/** All scenes by name, such as "ui/bag/BagView". */
export class SceneTable {
  private readonly scenes = new Map<string, NodeDescription>();

  merge(scenes: Readonly<Record<string, NodeDescription>>): void {
    for (const [name, scene] of Object.entries(scenes)) this.scenes.set(name, scene);
  }

  /** Adds the default version of a scene, unless another version, such as a translation, was loaded before. */
  offer(name: string, text: string): void {
    if (!this.scenes.has(name)) this.scenes.set(name, JSON.parse(text));
  }

  get(name: string): NodeDescription | null {
    return this.scenes.get(name) ?? null;
  }

  names(): string[] {
    return [...this.scenes.keys()];
  }
}

export const sceneTable = new SceneTable();
