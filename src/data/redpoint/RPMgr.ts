import type { Node } from '#engine/Node';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { SysLog } from '#framework/log/loggers';
import { ERPIconType, RPFactory, RPIcon } from './RPIcon';
import { eRpSkinType, type RPNode, RPTree } from './RPTree';

export interface RPExt {
  readonly skinType?: eRpSkinType;
  /** What a badge of the kind `Number` tells, where no path has a number of its own. */
  readonly num?: number;
  /** Places the icon; runs whenever that is shown or hidden. */
  readonly callback?: (icon: RPIcon) => void;
}

interface Binding {
  readonly kind: ERPIconType;
  readonly ext: RPExt;
  readonly controls: readonly Node[];
}

const MOST_CONTROLS = 2;

const bindings = new Map<RPNode, Binding>();
const tree = new RPTree(draw, checkPath);

/** Badges by path: features light them, screens bind their controls to them. */
export const RPMgr = {
  show(path: string, ext?: RPExt): void {
    tree.show(path, ext?.skinType);
  },

  hide(path: string): void {
    tree.hide(path);
  },

  hideBelow(path: string): void {
    tree.hideBelow(path);
  },

  /** How many things wait behind a badge: it is lit while there are any. */
  numVO: {
    get: (path: string): number => tree.node(path).shownNum,
    set(path: string, num: number, ext?: RPExt): void {
      tree.node(path).num = num;
      if (num > 0) RPMgr.show(path, ext);
      else RPMgr.hide(path);
    },
  },

  isShow: (path: string): boolean => tree.node(path).isOn,

  /** Shows the badge of a path on a control from now on; at most two controls a path. */
  setNode(control: Node | null | undefined, path: string, kind = ERPIconType.Default, ext: RPExt = {}): void {
    if (!control) return;
    const node = tree.node(path);
    // A cell of a list that shows something else now makes room where it was.
    const worn = iconsOf(control).find(({ owner }) => owner);
    if (worn && worn.owner !== node) release(control);
    if (worn && worn.type !== kind) worn.destroy();
    const old = bindings.get(node);
    let others = (old?.controls ?? []).filter((other) => other !== control);
    // A cell that its list has put aside is bound anew when it is needed again.
    if (others.length === MOST_CONTROLS) others = others.filter(({ visible }) => visible);
    if (others.length === MOST_CONTROLS) throw new Error('Need more node!');
    bindings.set(node, { kind, ext: { ...old?.ext, ...ext }, controls: [...others, control] });
    // One that is lit already keeps its picture.
    if (ext.skinType !== undefined) node.skin = ext.skinType;
    (iconOf(control, kind) ?? addIcon(control, kind)).owner = node;
    for (let at: RPNode | null = node; at; at = at.parent) draw(at);
  },

  /** Takes the badges of a path, and of all below it, off a control and what it holds, or off all. */
  removeNode(path: string, withChildren = true, control?: Node): void {
    unbind(tree.node(path), withChildren, control);
  },

  removeAllChildNode(path: string): void {
    for (const child of tree.node(path).children) unbind(child, true);
  },

  isShowByNode: (control: Node): boolean => iconsOf(control).some(({ visible }) => visible),

  /** A badge that belongs to no path, e.g. on the cells of a list. "New" stands beside a dot. */
  setIcon(show: boolean, control: Node, kind = ERPIconType.Default, ext?: RPExt): boolean {
    const icon = iconOf(control, kind) ?? (show ? addIcon(control, kind) : null);
    if (icon) {
      icon.visible = show;
      icon.count(ext?.num ?? 0);
      ext?.callback?.(icon);
      if (ext?.skinType) icon.skinType = ext.skinType;
      placeNews(control);
    }
    return show;
  },

  /** At the logout. Icons stay on their controls, which go with their screens. */
  clear(): void {
    tree.clear();
    bindings.clear();
  },

  debugInfo(): void {
    for (const node of tree.lit) SysLog.info(node.pathId, eRpSkinType[node.shownSkin]);
  },
};

/** A step that is empty, or no value at all: nobody would ever see that badge. Who looks for faults hears of it. */
function checkPath(path: string): void {
  const isFaulty = path.split('.').some((step) => ['', 'undefined', 'null', 'NaN'].includes(step));
  if (isFaulty && LaunchConfig.url.debug) throw new Error('Red dot path error, please check！');
}

const iconsOf = (control: Node): RPIcon[] => control.children.filter((child) => child instanceof RPIcon);
const iconOf = (control: Node, kind: ERPIconType): RPIcon | undefined =>
  iconsOf(control).findLast(({ type }) => type === kind);

function placeNews(control: Node): void {
  const news = iconOf(control, ERPIconType.NewIcon);
  if (news && !news.owner) news.makeRoom(iconOf(control, ERPIconType.Default)?.visible ?? false);
}

function addIcon(control: Node, kind: ERPIconType): RPIcon {
  const icon = control.addChild(RPFactory.createIcon(kind));
  icon.gone = () => icon.owner && release(control);
  return icon;
}

/** A control without its icon, or without its screen, is bound to nothing. */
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
  // Lit anew without a picture, it has the one that its control asked for.
  const isPlain = node.children.length === 0 && node.shownSkin === eRpSkinType.none;
  const skin = (isPlain && binding?.ext.skinType) || node.shownSkin;
  for (const control of binding?.controls ?? []) {
    const icon = iconsOf(control).find(({ owner }) => owner === node);
    if (!icon) continue;
    icon.skinType = skin;
    icon.visible = node.isOn;
    icon.count(node.shownNum);
    binding!.ext.callback?.(icon);
    placeNews(control);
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
