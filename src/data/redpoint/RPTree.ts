/** Picture of a badge. `none` = the default picture for the type of the icon. */
export enum eRpSkinType {
  none = -1,
  defalut = 0,
  newType = 1,
  upType = 3,
}

/** Badge in the tree of all badges. Each step of a badge path is a node, such as a game feature, a tab or an item. */
export class RPNode {
  readonly children: RPNode[] = [];
  isOn = false;
  skin = eRpSkinType.none;
  /** Number of this badge alone. A parent shows `shownNum` instead, the sum of its children's numbers. */
  num = 0;

  constructor(
    /** Full path with a "." at its end, such as "RP_100.gift.". */
    readonly pathId: string,
    readonly parent: RPNode | null,
  ) {}

  /** Picture to show. A parent shows the picture with the lowest `eRpSkinType` among its visible descendants. */
  get shownSkin(): eRpSkinType {
    return plainest(this.children) ?? this.skin;
  }

  /** Number to show. A parent shows the sum of its children's numbers. */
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

/** Tree with the states of all badges. A parent is visible as long as one of its children is. */
export class RPTree {
  private nodes = new Map<string, RPNode>();

  /** `changed` is called for each node whose look may have changed. `check` can reject a new path by throwing. */
  constructor(
    private readonly changed: (node: RPNode) => void,
    private readonly check: (path: string) => void = () => {},
  ) {}

  /** Returns the node of a path, and creates it if necessary. */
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
    this.notifyUpwards(leaf);
  }

  /** Hides a badge, unless another badge below its path is still visible. */
  hide(path: string): void {
    const leaf = this.node(path);
    for (let node: RPNode | null = leaf; node && !node.children.some((child) => child.isOn); node = node.parent) {
      node.isOn = false;
    }
    this.notifyUpwards(leaf);
  }

  /** Hides all badges below a path, and the badge of the path itself. */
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

  private notifyUpwards(leaf: RPNode): void {
    for (let node: RPNode | null = leaf; node; node = node.parent) this.changed(node);
  }
}
