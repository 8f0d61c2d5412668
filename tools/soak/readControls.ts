import type { Node } from '#engine/Node';
import { parseMarkup } from '#engine/text/markup';
import { Button } from '#engine/ui/Button';
import { Clip } from '#engine/ui/Clip';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { ItemGroup } from '#engine/ui/ItemGroup';
import { Label } from '#engine/ui/Label';
import { List } from '#engine/ui/List';
import { Skinned } from '#engine/ui/Skinned';

type Selectable = List | ItemGroup;

/** Visible nodes inside a view, each with its path, such as "/boxTop/list/2/btnBuy" for a button in the third cell. */
function* visibleNodes(root: Node, path = ''): Generator<readonly [path: string, node: Node]> {
  yield [path, root];
  if (root instanceof HtmlBox || root instanceof Label) return;
  for (const [name, child] of namedChildren(root)) {
    if (child.visible && child.alpha > 0) yield* visibleNodes(child, `${path}/${name}`);
  }
}

/** A node's children, each with a name that no other child has. Cells of a list are named by their index. */
function namedChildren(node: Node): (readonly [string, Node])[] {
  if (node instanceof List) {
    return node.array.map((_, i) => [`${i}`, node.getCell(i)] as const).filter(([, cell]) => cell !== null);
  }
  const counts = new Map<string, number>();
  return node.children.map((child) => {
    const name = child.$varName ?? (child.name || child.constructor.name);
    const count = (counts.get(name) ?? 0) + 1;
    counts.set(name, count);
    return [count > 1 ? `${name}#${count}` : name, child];
  });
}

/** Reads what the player sees of each control: its text or picture, and whether it is grey, disabled or selected. */
export function readControls(view: Node): Map<string, string> {
  const controls = [...visibleNodes(view)].map(([path, node]) => [path, describe(node)] as const);
  return new Map(controls.filter(([, text]) => text));
}

function describe(node: Node): string {
  const states = [
    node.gray && 'grey',
    node.disabled && 'disabled',
    node instanceof Button && node.selected && 'selected',
  ];
  return [contentOf(node), ...states].filter(Boolean).join(' ');
}

function contentOf(node: Node): string {
  if (node instanceof HtmlBox) {
    return parseMarkup(node.html.source, node.textStyle)
      .map((part) => ('text' in part ? part.text : ''))
      .join('');
  }
  if (node instanceof Label) return node.text;
  if (node instanceof Clip && !node.autoPlay) return `${node.skin} ${node.index}`;
  return node instanceof Skinned ? node.skin : '';
}

/** Finds the tabs and lists of a view, by path. */
export function findSelectable(view: Node): Map<string, Selectable> {
  const all = [...visibleNodes(view)] as (readonly [string, Selectable])[];
  return new Map(all.filter(([, node]) => node instanceof List || node instanceof ItemGroup));
}
