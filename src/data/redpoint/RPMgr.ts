import type { Node } from '#engine/Node';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { SysLog } from '#framework/log/loggers';
import { ERPIconType, RPFactory, RPIcon } from './RPIcon';
import { eRpSkinType, type RPNode, RPTree } from './RPTree';

export interface BadgeOptions {
  readonly skinType?: eRpSkinType;
  /** Number on the icon, for `setIcon` only. To set the number of a badge path, use `numVO`. */
  readonly num?: number;
  /** Called each time the icon is updated, to adjust its position. */
  readonly callback?: (icon: RPIcon) => void;
}

interface Binding {
  readonly kind: ERPIconType;
  readonly ext: BadgeOptions;
  readonly controls: readonly Node[];
}

const MAX_CONTROLS = 2;

const bindings = new Map<RPNode, Binding>();
const tree = new RPTree(draw, checkPath);

/** Shows and hides badges. Each badge has a path, and views bind their controls to a path to show its badge. */
export const RPMgr = {
  show(path: string, ext?: BadgeOptions): void {
    tree.show(path, ext?.skinType);
  },

  hide(path: string): void {
    tree.hide(path);
  },

  hideBelow(path: string): void {
    tree.hideBelow(path);
  },

  /** Gets or sets the number on a badge. A parent shows the sum of its children's numbers. 0 hides the badge. */
  numVO: {
    get: (path: string): number => tree.node(path).shownNum,
    set(path: string, num: number, ext?: BadgeOptions): void {
      tree.node(path).num = num;
      if (num > 0) RPMgr.show(path, ext);
      else RPMgr.hide(path);
    },
  },

  isShow: (path: string): boolean => tree.node(path).isOn,

  /** Shows the badge of a path on a control. At most two visible controls can share a path. */
  setNode(control: Node | null | undefined, path: string, kind = ERPIconType.Default, ext: BadgeOptions = {}): void {
    if (!control) return;
    const node = tree.node(path);
    // Lists reuse their cells: unbind the control from its previous path.
    const worn = iconsOf(control).find(({ owner }) => owner);
    if (worn && worn.owner !== node) release(control);
    if (worn && worn.type !== kind) worn.destroy();
    const old = bindings.get(node);
    let others = (old?.controls ?? []).filter((other) => other !== control);
    // A path can have only two controls. Drop the hidden ones: they are unused list cells, bound again when needed.
    if (others.length === MAX_CONTROLS) others = others.filter(({ visible }) => visible);
    if (others.length === MAX_CONTROLS) throw new Error('Need more node!');
    bindings.set(node, { kind, ext: { ...old?.ext, ...ext }, controls: [...others, control] });
    // Keep the badge's current picture if none is given.
    if (ext.skinType !== undefined) node.skin = ext.skinType;
    (iconOf(control, kind) ?? addIcon(control, kind)).owner = node;
    for (let at: RPNode | null = node; at; at = at.parent) draw(at);
  },

  /**
   * Removes the badge icons from the controls of a path, and by default also of all paths below it. If `control` is
   * given, only icons inside that control are removed.
   */
  removeNode(path: string, withChildren = true, control?: Node): void {
    unbind(tree.node(path), withChildren, control);
  },

  removeAllChildNode(path: string): void {
    for (const child of tree.node(path).children) unbind(child, true);
  },

  isShowByNode: (control: Node): boolean => iconsOf(control).some(({ visible }) => visible),

  /**
   * Shows or hides an icon on a control directly, without using a badge path, e.g. on the cells of a list. An icon with
   * the word "new" moves aside if the control also has a dot.
   */
  setIcon(show: boolean, control: Node, kind = ERPIconType.Default, ext?: BadgeOptions): boolean {
    const icon = iconOf(control, kind) ?? (show ? addIcon(control, kind) : null);
    if (icon) {
      icon.visible = show;
      icon.count(ext?.num ?? 0);
      ext?.callback?.(icon);
      if (ext?.skinType) icon.skinType = ext.skinType;
      placeNewIcon(control);
    }
    return show;
  },

  /** Deletes all badges and their bindings to controls. Called at logout. */
  clear(): void {
    tree.clear();
    bindings.clear();
  },

  debugInfo(): void {
    for (const node of tree.lit) SysLog.info(node.pathId, eRpSkinType[node.shownSkin]);
  },
};

/**
 * In debug mode, throws if a step of the path is empty or undefined, such as in "RP_100.undefined": no control would
 * ever show that badge.
 */
function checkPath(path: string): void {
  const isFaulty = path.split('.').some((step) => ['', 'undefined', 'null', 'NaN'].includes(step));
  if (isFaulty && LaunchConfig.url.debug) throw new Error('Red dot path error, please check！');
}

const iconsOf = (control: Node): RPIcon[] => control.children.filter((child) => child instanceof RPIcon);
const iconOf = (control: Node, kind: ERPIconType): RPIcon | undefined =>
  iconsOf(control).findLast(({ type }) => type === kind);

function placeNewIcon(control: Node): void {
  const news = iconOf(control, ERPIconType.NewIcon);
  if (news && !news.owner) news.makeRoom(iconOf(control, ERPIconType.Default)?.visible ?? false);
}

function addIcon(control: Node, kind: ERPIconType): RPIcon {
  const icon = control.addChild(RPFactory.createIcon(kind));
  icon.gone = () => icon.owner && release(control);
  return icon;
}

/** Unbinds a control from all paths, e.g. after it or its icon was destroyed. */
function release(control: Node): void {
  for (const [node, binding] of bindings) {
    if (!binding.controls.includes(control)) continue;
    const controls = binding.controls.filter((other) => other !== control);
    if (controls.length > 0) bindings.set(node, { ...binding, controls });
    else bindings.delete(node);
  }
}

function draw(node: RPNode): void {
  const binding = bindings.get(node);
  // If the badge was shown without a picture, use the one that was given to `setNode`.
  const isPlain = node.children.length === 0 && node.shownSkin === eRpSkinType.none;
  const skin = (isPlain && binding?.ext.skinType) || node.shownSkin;
  for (const control of binding?.controls ?? []) {
    const icon = iconsOf(control).find(({ owner }) => owner === node);
    if (!icon) continue;
    icon.skinType = skin;
    icon.visible = node.isOn;
    icon.count(node.shownNum);
    binding!.ext.callback?.(icon);
    placeNewIcon(control);
  }
}

function unbind(node: RPNode, withChildren: boolean, control?: Node): void {
  for (const bound of bindings.get(node)?.controls ?? []) {
    if (!control || control.contains(bound)) {
      iconsOf(bound)
        .find(({ owner }) => owner === node)
        ?.destroy();
    }
  }
  if (withChildren) for (const child of node.children) unbind(child, true, control);
}
