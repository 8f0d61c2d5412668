import type { NodeDescription, SceneProps, SceneValue, ScriptDescription } from '#engine/scene/description';
import { checkInnerPaths, checkUniqueNames } from './names';
import { type NodeSource, SCENE_KEYWORDS, type SceneSource, type ScriptSource } from './source';

/** Finds a scene or frame by name. Callers can record the names to know when a cached expansion is outdated. */
export type SceneLookup = (name: string) => SceneSource | null;

type Content = string | NodeSource | readonly (string | NodeSource)[];
type Named = Pick<NodeDescription, 'props' | 'names' | 'inner'>;

const isWord = (key: string): boolean => (SCENE_KEYWORDS as readonly string[]).includes(key);
/** Keys of a scene that are never values or slots of its frame. `OF_CONTROL` lists such keys of a control. */
const OF_SCENE = ['$schema', 'about', 'names', 'params', 'set', 'shell', 'use', 'with'];
const OF_CONTROL = ['frame', 'names', 'part', 'props', 'set', 'var', 'with'];

const pathOf = (frame: string): string => (frame.includes('/') ? frame : `frame/${frame}`);

/**
 * Converts a scene file to the plain node tree that the client builds. Throws an error that explains the first mistake.
 */
export function expandSource(source: SceneSource, lookup: SceneLookup): NodeDescription {
  const { names, set } = source;
  const tree = source.shell
    ? new FrameExpansion(inherit(source, lookup), lookup).run()
    : new FrameExpansion({ names, set }, lookup).fill(source);
  checkUniqueNames(tree);
  // Omit the class of the root: it only counts when another scene uses this one as a fragment.
  const { use: _, ...root } = tree;
  return root;
}

/** Purpose, accepted settings and controls of a frame, which is a reusable layout for scenes. */
export interface FrameInfo {
  readonly about: string;
  /** Names of the values, slots and parts that the frame accepts. */
  readonly takes: readonly string[];
  /** Node tree with all parts. Those that a scene can leave out are `optional`. */
  readonly whole: FrameNode;
}

/** Node in the description of a frame. Scenes can leave out `optional` nodes. */
export interface FrameNode extends NodeDescription {
  readonly optional?: boolean;
}

export function describeFrame(source: SceneSource, lookup: SceneLookup): FrameInfo {
  const user = source.shell ? inherit(source, lookup) : {};
  const filling = new FrameExpansion(user, lookup, null, true);
  const whole = filling.fill(source.shell ? lookup(pathOf(user.shell!))! : source);
  return { about: source.about ?? '', takes: filling.choices, whole };
}

/** Adds the inherited frame, parts, names and values to a scene that extends another scene. */
function inherit(source: SceneSource, lookup: SceneLookup): SceneSource {
  const base = source.shell ? lookup(pathOf(source.shell)) : null;
  if (!base?.shell) return source;
  const above = inherit(base, lookup);
  return {
    ...above,
    ...source,
    shell: above.shell,
    with: [...(above.with ?? []), ...(source.with ?? [])],
    names: { ...above.names, ...source.names },
    set: { ...above.set, ...source.set },
    params: { ...above.params, ...source.params },
  };
}

/** Controls or a list that the scene or frame `by` passes to a frame. Their placeholders get the values of `by`. */
class PassedContent {
  constructor(
    readonly by: FrameExpansion,
    readonly value: object,
  ) {}
}

/** Builds the node tree of a frame with the values, slots and parts that a scene or control (`user`) sets. */
class FrameExpansion {
  /** Names of the values and slots that this frame and the frames in its slots accept. */
  private readonly accepted = new Set<string>();
  private readonly parts = new Set<string>();
  private readonly values: Record<string, unknown> = {};
  private readonly listEnds: Record<string, number> = {};
  private readonly controls = new Set<string>();

  constructor(
    private readonly user: SceneSource,
    private readonly lookup: SceneLookup,
    /** Expansion of the surrounding scene or frame. Placeholders fall back to its values. */
    private readonly outer: FrameExpansion | null = null,
    private readonly isWhole = false,
  ) {}

  run(): NodeDescription {
    const tree = this.fill(this.frame(this.user.shell!));
    const [unknown] = this.unknownKeys;
    if (unknown) throw new Error(`no frame of this scene accepts "${unknown}"${this.choice}`);
    return tree;
  }

  fill(frame: SceneSource): NodeDescription {
    this.take(frame);
    this.take(this.user);
    const tree = this.node(frame);
    const { with: parts = [], names = {}, set = {} } = this.user;
    for (const part of parts) {
      if (!this.parts.has(part)) throw new Error(`no frame of this scene has a part "${part}"${this.choice}`);
    }
    for (const path of [...Object.keys(names), ...Object.keys(set)]) {
      const [name = ''] = path.split('.');
      if (!this.controls.has(name)) throw new Error(`no frame of this scene has a control "${name}"`);
    }
    for (const [name, end] of Object.entries(this.listEnds)) {
      if (this.list(name).length > end) throw new Error(`"${name}" has too many values: the maximum is ${end}`);
    }
    return tree;
  }

  private takes(key: string): boolean {
    return this.accepted.has(key) || this.parts.has(key);
  }

  /** Keys that the scene or control sets, but that none of its frames accepts. */
  private get unknownKeys(): string[] {
    return Object.keys(this.user).filter((key) => !OF_SCENE.includes(key) && !this.takes(key));
  }

  get choices(): string[] {
    return [...new Set([...this.accepted, ...this.parts])].sort();
  }

  private get choice(): string {
    return `. Accepted: ${this.choices.join(', ') || 'nothing'}`;
  }

  private frame(name: string): SceneSource {
    const frame = this.lookup(pathOf(name));
    if (!frame) throw new Error(`there is no frame "${pathOf(name)}"`);
    return frame;
  }

  private take({ params = {} }: SceneSource): void {
    for (const [key, value] of Object.entries(params)) {
      this.accepted.add(key);
      this.values[key] = this.user[key] ?? value;
    }
  }

  private node(source: NodeSource): NodeDescription {
    if (source.frame) return this.fragment(source);
    const { type, use, scripts, cell, children } = source;
    const repeated = cell ? this.cell(cell) : '';
    return {
      ...(type && { type }),
      ...(use && { use: String(this.value(use)) }),
      ...this.named(ownProps(source)),
      ...(scripts && { scripts: scripts.map((script) => this.script(script)) }),
      ...(repeated && { cell: repeated }),
      ...(children && { children: this.nodes(children) }),
    };
  }

  private script({ use, props, ...flat }: ScriptSource): ScriptDescription {
    const all = this.props({ ...flat, ...props } as Record<string, SceneValue>);
    return { use, ...(Object.keys(all).length > 0 && { props: all }) };
  }

  /** Applies the scene's `names` and `set` to a control. The result's `inner` changes the controls inside it. */
  private named(props: Readonly<Record<string, SceneValue>>, own: NodeSource = {}): Named {
    const name = String(props.var ?? '');
    const { names = {}, set = {} } = this.user;
    if (name) this.controls.add(name);
    const filled = this.props({ ...props, ...(name && set[name]) });
    const more = name ? [names[name] ?? []].flat() : [];
    const inner: Record<string, { names?: readonly string[]; props?: SceneProps }> = {};
    const below = (path: string): string => (name && path.startsWith(`${name}.`) ? path.slice(name.length + 1) : '');
    for (const [path, value] of [...pick(names, below), ...pick(own.names, String)]) {
      inner[path] = { names: [value].flat() };
    }
    for (const [path, value] of [...pick(set, below), ...pick(own.set, String)]) {
      inner[path] = { ...inner[path], props: this.props(value) };
    }
    return {
      ...(Object.keys(filled).length > 0 && { props: filled }),
      ...(more.length > 0 && { names: more }),
      ...(Object.keys(inner).length > 0 && { inner }),
    };
  }

  /** Expands a frame that is used as a control. The frame's named controls become members of this control. */
  private fragment(source: NodeSource): NodeDescription {
    try {
      const frame = this.frame(source.frame!);
      const filling = new FrameExpansion(inherit(this.handOver(source), this.lookup), this.lookup, this);
      const tree = filling.fill(filling.frame(filling.user.shell!));
      // Treat keys that the frame doesn't accept as properties of the control.
      const place = filling.unknownKeys.filter((key) => key in source);
      const wrong = place.find(isWord);
      if (wrong) throw new Error(`the frame doesn't accept "${wrong}"${filling.choice}`);
      const own = Object.fromEntries(place.map((key) => [key, source[key] as SceneValue]));
      const named = this.named({ ...(source.var && { var: source.var }), ...own, ...source.props }, source);
      checkInnerPaths(tree, named.inner);
      const use = filling.user.use ?? frame.use;
      const gone = outdated(tree.props, named.props);
      const isPlain = gone.length === 0 && !source.with && !Object.keys(source).some((key) => filling.takes(key));
      if (use && isPlain) return { use, ...named };
      const rest = Object.entries(tree.props ?? {}).filter(([key]) => !gone.includes(key));
      const props = { ...Object.fromEntries(rest), ...named.props };
      return { ...tree, ...(use && { use }), ...((use || tree.children) && { own: true }), ...named, props };
    } catch (error) {
      throw new Error(`"${source.var ?? source.frame}": ${(error as Error).message}`);
    }
  }

  private handOver(source: NodeSource): SceneSource {
    const given: SceneSource = { shell: source.frame, with: source.with };
    for (const [key, value] of Object.entries(source)) {
      if (OF_CONTROL.includes(key)) continue;
      if (typeof value === 'string') given[key] = this.value(value);
      else given[key] = value && typeof value === 'object' ? new PassedContent(this, value) : value;
    }
    return given;
  }

  private nodes(content: Content): NodeDescription[] {
    return [content].flat().flatMap((one) => {
      if (typeof one !== 'string') return this.child(one);
      const frame = this.frame(one);
      if (frame.use) return [this.fragment({ frame: one })];
      this.take(frame);
      return [this.node(frame)];
    });
  }

  private child(source: NodeSource): NodeDescription[] {
    if (source.part && !this.hasPart(source.part) && !this.isWhole) return [];
    const nodes = source.slot ? this.fillSlot(source, source.slot) : [this.node(source)];
    if (!source.part || !this.isWhole) return nodes;
    // A part that the described frame itself switches on isn't optional: scenes can't switch the part off.
    const optional = source.part.startsWith('!') || !this.hasPart(source.part);
    return nodes.map((node): FrameNode => ({ ...node, optional }));
  }

  /** Whether an optional part is on: listed in `with`, or given a value of that name. "!part" inverts the result. */
  private hasPart(part: string): boolean {
    const name = part.replace('!', '');
    this.parts.add(name);
    const isOn = (this.user.with?.includes(name) ?? false) || (this.user[name] ?? false) !== false;
    return isOn !== part.startsWith('!');
  }

  private fillSlot(source: NodeSource, slot: string): NodeDescription[] {
    this.accepted.add(slot);
    const content = this.user[slot] as Content | PassedContent | undefined;
    if (content === undefined) return this.nodes(source.children ?? []);
    return content instanceof PassedContent ? content.by.nodes(content.value as Content) : this.nodes(content);
  }

  private cell(cell: unknown): string | NodeDescription {
    const value = typeof cell === 'string' ? this.value(cell) : cell;
    if (value instanceof PassedContent) return value.by.cell(value.value);
    if (typeof value !== 'string') return this.node(value as NodeSource);
    if (value === '' || value.includes('/')) return value;
    const { use, ...more } = this.node({ frame: value });
    return use && Object.keys(more).length === 0 ? use : { ...more, ...(use && { use }) };
  }

  private props(props: Readonly<Record<string, SceneValue>>): SceneProps {
    const filled: Record<string, SceneValue> = {};
    for (const [key, value] of Object.entries(props)) {
      const result = typeof value === 'string' ? this.value(value) : value;
      if (result !== null) filled[key] = result as SceneValue;
    }
    return filled;
  }

  /**
   * Replaces placeholders. "{name}" alone keeps the type of the value, and "{name.0}" is the first element of a list.
   * Inside a longer text, the value is inserted. A value of null removes the property.
   */
  private value(text: string): unknown {
    const whole = /^\{(\w+)(?:\.(\d+))?\}$/.exec(text);
    if (whole) return this.param(whole[1]!, whole[2]);
    return text.replace(/(?<!\$)\{(\w+)\}/g, (found, name: string) =>
      name in this.values ? String(this.values[name]) : found,
    );
  }

  private param(name: string, index?: string): unknown {
    const { outer } = this;
    if (!(name in this.values) && outer && name in outer.values) return outer.param(name, index);
    const value = this.values[name];
    if (value === undefined && this.isWhole) return '';
    if (value === undefined) throw new Error(`"{${name}}" has no value: add "${name}" to the "params" of the frame`);
    if (index === undefined) return value;
    this.listEnds[name] = Math.max(this.listEnds[name] ?? 0, Number(index) + 1);
    return this.list(name)[Number(index)] ?? null;
  }

  private list(name: string): readonly unknown[] {
    const value = this.values[name];
    return (value instanceof PassedContent ? value.value : value) as readonly unknown[];
  }
}

function ownProps(source: NodeSource): Record<string, SceneValue> {
  const own = Object.entries(source).filter(([key]) => !isWord(key));
  return { ...Object.fromEntries(own), ...source.props } as Record<string, SceneValue>;
}

function pick<T>(values: Readonly<Record<string, T>> | undefined, path: (key: string) => string): [string, T][] {
  return Object.entries(values ?? {}).flatMap(([key, value]) => (path(key) ? [[path(key), value] as [string, T]] : []));
}

const AXES = [
  ['width', 'x', 'left', 'right', 'centerX'],
  ['height', 'y', 'top', 'bottom', 'centerY'],
] as const;

/** Position properties of a frame that no longer apply, because the scene places the frame differently. */
function outdated(frame: SceneProps = {}, own: SceneProps = {}): string[] {
  return AXES.flatMap(([size, at, near, far, center]) => {
    const all = [at, near, far, center];
    const isStretched = near in frame && far in frame;
    if (at in own || center in own) return all;
    if (near in own || far in own) return isStretched && !(size in own) ? [] : all;
    return isStretched && size in own ? [far] : [];
  }).filter((key) => key in frame);
}
