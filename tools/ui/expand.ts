import type { NodeDescription, SceneProps, SceneValue } from '#engine/scene/description';

/** A node as people write it: it may be a slot that a scene fills, or a part that a scene switches on. */
export interface NodeSource {
  type?: string;
  use?: string;
  scene?: string;
  props?: Record<string, SceneValue>;
  scripts?: { use: string; props?: Record<string, SceneValue> }[];
  children?: NodeSource[];
  cell?: string | NodeSource;
  /** Filled by the scene's key of this name; its children stand there otherwise. */
  slot?: string;
  /** Only there when the scene's "with" names it; "!name": only when it doesn't. */
  part?: string;
}

/** A scene file: a tree of its own, or a shell with its slots and values. */
export interface SceneSource extends NodeSource {
  shell?: string;
  /** Optional parts of the frames. */
  with?: string[];
  /** The scene's own names for controls of the frames. */
  names?: Record<string, string | string[]>;
  /** Properties of the frames' controls, by name. */
  set?: Record<string, Record<string, SceneValue>>;
  /** Defaults for "{name}" in a frame. */
  params?: Record<string, SceneValue>;
  [key: string]: unknown;
}

export type Lookup = (name: string) => SceneSource | null;

const OWN_KEYS = new Set(['shell', 'with', 'names', 'set', '$schema']);

/** Turns a scene file into the plain tree that the client builds. */
export function expand(source: SceneSource, lookup: Lookup): NodeDescription {
  return source.shell ? new Filling(inherit(source, lookup), lookup).run() : plainTree(source);
}

/** A scene that extends another one takes its frame, parts and names, and adds its own. */
function inherit(source: SceneSource, lookup: Lookup): SceneSource {
  const base = source.shell?.includes('/') ? lookup(source.shell) : null;
  if (!base?.shell) return source;
  const above = inherit(base, lookup);
  return {
    ...above,
    ...source,
    shell: above.shell,
    with: [...(above.with ?? []), ...(source.with ?? [])],
    names: { ...above.names, ...source.names },
    set: { ...above.set, ...source.set },
  };
}

function plainTree(source: NodeSource): NodeDescription {
  return new Filling({}, () => null).node(source);
}

class Filling {
  private readonly used = new Set<string>();
  private readonly offered = new Set<string>();
  private readonly values: Record<string, SceneValue> = {};
  private readonly controls = new Set<string>();

  constructor(
    private readonly scene: SceneSource,
    private readonly lookup: Lookup,
  ) {}

  run(): NodeDescription {
    const root = this.node(this.frame(this.scene.shell!));
    for (const key of Object.keys(this.scene)) {
      if (!OWN_KEYS.has(key) && !this.used.has(key)) throw new Error(`no frame of this scene has a place for "${key}"`);
    }
    for (const part of this.scene.with ?? []) {
      if (!this.offered.has(part)) throw new Error(`no frame of this scene has a part "${part}"`);
    }
    for (const name of [...Object.keys(this.scene.names ?? {}), ...Object.keys(this.scene.set ?? {})]) {
      if (!this.controls.has(name)) throw new Error(`no frame of this scene has a control "${name}"`);
    }
    return root;
  }

  node(source: NodeSource): NodeDescription {
    const { slot: _, part: __, props, children, cell, scripts, type, use, scene } = source;
    const name = typeof props?.var === 'string' ? props.var : '';
    if (name) this.controls.add(name);
    const names = name ? [this.scene.names?.[name] ?? []].flat() : [];
    return {
      ...(type && { type }),
      ...(use && { use: String(this.value(use)) }),
      ...(scene && { scene: `ui/${this.value(scene)}` }),
      ...(props && { props: this.props({ ...props, ...(name ? this.scene.set?.[name] : null) }) }),
      ...(names.length > 0 && { names }),
      ...(scripts && { scripts: scripts.map((s) => ({ use: s.use, ...(s.props && { props: this.props(s.props) }) })) }),
      ...(cell && { cell: this.cell(cell) }),
      ...(children && { children: children.flatMap((child) => this.child(child)) }),
    };
  }

  private child(source: NodeSource): NodeDescription[] {
    if (source.part && !this.hasPart(source.part)) return [];
    return source.slot ? this.fillSlot(source, source.slot) : [this.node(source)];
  }

  private hasPart(part: string): boolean {
    const name = part.replace('!', '');
    this.offered.add(name);
    return (this.scene.with?.includes(name) ?? false) !== part.startsWith('!');
  }

  private fillSlot(source: NodeSource, slot: string): NodeDescription[] {
    this.used.add(slot);
    const content = this.scene[slot] as string | NodeSource | NodeSource[] | undefined;
    if (content === undefined) return (source.children ?? []).flatMap((child) => this.child(child));
    if (typeof content === 'string') return [this.node(this.frame(content))];
    return [content].flat().flatMap((child) => this.child(child));
  }

  private frame(name: string): SceneSource {
    const path = name.includes('/') ? name : `frame/${name}`;
    const frame = this.lookup(path);
    if (!frame) throw new Error(`there is no frame "${path}"`);
    Object.assign(this.values, frame.params);
    for (const key of Object.keys(frame.params ?? {})) {
      this.used.add(key);
      if (this.scene[key] !== undefined) this.values[key] = this.scene[key] as SceneValue;
    }
    return frame;
  }

  private cell(cell: string | NodeSource): string | NodeDescription {
    const value = typeof cell === 'string' ? (this.value(cell) as unknown as string | NodeSource) : cell;
    return typeof value === 'string' ? value : this.node(value);
  }

  private props(props: Readonly<Record<string, SceneValue>>): SceneProps {
    const filled: Record<string, SceneValue> = {};
    for (const [key, value] of Object.entries(props)) {
      const result = typeof value === 'string' ? this.value(value) : value;
      if (result !== null) filled[key] = result;
    }
    return filled;
  }

  /** "{name}" alone keeps the kind of the value; inside a text it is inserted. A value of null drops the property. */
  private value(text: string): SceneValue {
    const whole = /^\{(\w+)\}$/.exec(text);
    if (whole) return this.param(whole[1]!);
    return text.replace(/(?<!\$)\{(\w+)\}/g, (found, name: string) =>
      name in this.values ? String(this.values[name]) : found,
    );
  }

  private param(name: string): SceneValue {
    const value = this.values[name];
    if (value === undefined) throw new Error(`the frame has no value "${name}"`);
    return value;
  }
}
