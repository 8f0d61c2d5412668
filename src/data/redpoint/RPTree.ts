/** Pictures of a badge; none: the kind of the icon decides. */
export enum eRpSkinType {
  none = -1,
  defalut = 0,
  newType = 1,
  upType = 3,
}

/** One step of a badge path: a function, a tab, a thing. */
export class RPNode {
  readonly children: RPNode[] = [];
  isOn = false;
  skin = eRpSkinType.none;
  /** How many things wait here. */
  num = 0;

  constructor(
    /** The whole path down to here, with a "." at its end. */
    readonly pathId: string,
    readonly parent: RPNode | null,
  ) {}

  /** What a badge here looks like: above lit leaves the plainest of theirs. */
  get shownSkin(): eRpSkinType {
    return plainest(this.children) ?? this.skin;
  }

  /** Above lit leaves, all of theirs. */
  get shownNum(): number {
    if (!this.isOn) return 0;
    return this.children.length > 0 ? this.children.reduce((sum, { shownNum }) => sum + shownNum, 0) : this.num;
  }
}

function plainest(nodes: readonly RPNode[]): eRpSkinType | undefined {
  let found: eRpSkinType | undefined;
  for (const node of nodes) {
    if (!node.isOn) continue;
    const skin = node.children.length > 0 ? plainest(node.children) : node.skin;
    if (skin !== undefined && (found === undefined || skin < found)) found = skin;
  }
  return found;
}

/** Which badges are lit. A lit leaf lights all above it; the last one to go out takes them along. */
export class RPTree {
  private nodes = new Map<string, RPNode>();

  /** `changed` is told of every node that may look different now, `check` of every path that is new. */
  constructor(
    private readonly changed: (node: RPNode) => void,
    private readonly check: (path: string) => void = () => {},
  ) {}

  /** Made when nobody has asked for it yet. */
  node(path: string): RPNode {
    const known = this.nodes.get(`${path}.`);
    if (known) return known;
    this.check(path);
    let node: RPNode | null = null;
    let key = '';
    for (const part of path.split('.')) {
      key += `${part}.`;
      let next = this.nodes.get(key);
      if (!next) {
        next = new RPNode(key, node);
        this.nodes.set(key, next);
        node?.children.push(next);
      }
      node = next;
    }
    return node!;
  }

  show(path: string, skin = eRpSkinType.none): void {
    const leaf = this.node(path);
    for (let node: RPNode | null = leaf; node; node = node.parent) {
      node.isOn = true;
      node.skin = node === leaf ? skin : eRpSkinType.none;
    }
    this.tellUpwards(leaf);
  }

  /** Does nothing while something below is lit. */
  hide(path: string): void {
    const leaf = this.node(path);
    for (let node: RPNode | null = leaf; node && !node.children.some((child) => child.isOn); node = node.parent) {
      node.isOn = false;
    }
    this.tellUpwards(leaf);
  }

  /** Puts out all that is lit below a path, and with it the path itself. */
  hideBelow(path: string): void {
    const out = (node: RPNode): void => {
      node.children.forEach(out);
      node.isOn = false;
      this.changed(node);
    };
    this.node(path).children.forEach(out);
    this.hide(path);
  }

  get lit(): RPNode[] {
    return [...this.nodes.values()].filter((node) => node.isOn);
  }

  clear(): void {
    this.nodes.clear();
  }

  private tellUpwards(leaf: RPNode): void {
    for (let node: RPNode | null = leaf; node; node = node.parent) this.changed(node);
  }
}
