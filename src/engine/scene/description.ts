export type SceneValue =
  string | number | boolean | null | readonly SceneValue[] | { readonly [key: string]: SceneValue };
export type SceneProps = Readonly<Record<string, SceneValue>>;

/** One node of a scene as the builder reads it. Frames, slots and parts are resolved before. */
export interface NodeDescription {
  /** A control of the engine. */
  readonly type?: string;
  /** A class of the game by its fixed path, in place of the plain control. */
  readonly use?: string;
  /** Values; `{"ref": "name"}` is the node of that name. */
  readonly props?: SceneProps;
  readonly scripts?: readonly ScriptDescription[];
  readonly children?: readonly NodeDescription[];
  /** What a list repeats: the path of a class, or a description. */
  readonly cell?: string | NodeDescription;
  /** More names for a node that has a "var". */
  readonly names?: readonly string[];
  /** Its children belong to it alone: their names are members of this node, not of the scene around it. */
  readonly own?: boolean;
  /** What the scene says of controls in this one: more names, as members of the scene, and other properties. */
  readonly inner?: Readonly<Record<string, { readonly names?: readonly string[]; readonly props?: SceneProps }>>;
}

export interface ScriptDescription {
  readonly use: string;
  readonly props?: SceneProps;
}

/** All scenes, by name: "ui/bag/BagView". */
export class SceneTable {
  private readonly scenes = new Map<string, NodeDescription>();

  merge(scenes: Readonly<Record<string, NodeDescription>>): void {
    for (const [name, scene] of Object.entries(scenes)) this.scenes.set(name, scene);
  }

  /** As the game was built; an edition's own scenes stay before it. */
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
