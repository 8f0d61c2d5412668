import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { Button } from '#engine/ui/Button';
import { Label } from '#engine/ui/Label';
import { Skinned } from '#engine/ui/Skinned';
import { BuildingStarPearOrchardNumItem } from '#features/theatre/buildingStar/view/item/BuildingStarPearOrchardNumItem';
import { PriceTag } from '#kit/cell/PriceTag';
import { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';
import { parseNumbers, type ShownNumber } from './shownNumbers';

/** Number that a view shows beside a picture, such as the price on a button. */
export interface ShownAmount extends ShownNumber {
  readonly picture: string;
  /** Distance to the tapped control: how many of its ancestors don't contain the picture. */
  readonly distance: number;
}

/** How many levels above a picture to search for a node that also contains its number. */
const MAX_LEVELS = 4;
/** Maximum number of labels beside a picture. With more, it's unclear which of them belongs to the picture. */
const MAX_LABELS = 2;
const OWNED = '拥有';
/** Counters of items that the player owns. */
const COUNTERS = [TitleResInfoItem, BuildingStarPearOrchardNumItem] as const;

/**
 * Lists the numbers beside pictures in a view. Leaves out how much the player owns, and the numbers of other buttons,
 * such as those in other rows of a list.
 */
export function readAmounts(view: Node, control: Node): ShownAmount[] {
  const around = ancestors(control, view);
  const nodes = visibleNodes(view);
  const withButton = new Set(nodes.flatMap((node) => (isButton(node) ? ancestors(node, view) : [])));
  return nodes.flatMap((node) => {
    if (!(node instanceof Skinned) || !node.skin) return [];
    const own = ancestors(node, view);
    const distance = around.findIndex((one) => own.includes(one));
    const isOfOther = own.slice(0, own.indexOf(around[distance]!)).some((one) => withButton.has(one));
    return isOfOther ? [] : numbersBeside(node, view).map((number) => ({ ...number, picture: node.skin, distance }));
  });
}

const isButton = (node: Node): boolean => node instanceof Button || node.clickHandler != null;

/** A node and its ancestors up to the view. */
function ancestors(node: Node, view: Node): Node[] {
  const found: Node[] = [];
  for (let at: Node | null = node; at; at = at === view ? null : at.parent) found.push(at);
  return found;
}

function numbersBeside(picture: Node, view: Node): ShownNumber[] {
  let box: Node | null = picture;
  for (let level = 0; level < MAX_LEVELS && box && box !== view; level++, box = box.parent) {
    // The number of a price belongs to the price's own picture.
    const nodes = visibleNodes(box, (node) => node instanceof PriceTag && !node.contains(picture));
    const texts = nodes.flatMap((node) => (node instanceof Label && /\d/.test(node.text) ? node.text : []));
    if (texts.length > 0) return texts.length > MAX_LABELS ? [] : texts.flatMap(readAmount);
  }
  return [];
}

/** Reads the needed amount of "3/5", or the first number of other texts. */
const readAmount = (text: string): ShownNumber[] =>
  text.startsWith(OWNED) ? [] : parseNumbers(text.split('/').at(-1)!).slice(0, 1);

/** Visible nodes in a part of a view. Leaves out counters of the player's items, and nodes that match `isLeftOut`. */
export function visibleNodes(node: Node, isLeftOut?: (node: Node) => boolean): Node[] {
  if (!node.visible || COUNTERS.some((counter) => node instanceof counter) || isLeftOut?.(node)) return [];
  return [node, ...node.children.flatMap((child) => visibleNodes(child, isLeftOut))];
}

/** Finds the numbers that a view shows for an item, as close to the tapped control as possible. */
export function amountsOf(id: number, amounts: readonly ShownAmount[]): ShownAmount[] {
  const picture = new ItemVO(id).getItemIcon();
  const shown = amounts.filter((amount) => amount.picture === picture);
  const nearest = Math.min(...shown.map(({ distance }) => distance));
  return shown.filter(({ distance }) => distance === nearest);
}

/**
 * Whether the view announced this count. If it shows several numbers, the count can be one of them, or the sum of some.
 * `factor` is the number that the player has chosen in the view.
 */
export function isShown(count: number, amounts: readonly ShownNumber[], factor: number): boolean {
  const least = Math.min(...amounts.map(({ value }) => value));
  const most = amounts.reduce((sum, { value, precision }) => sum + value + precision, 0);
  return [1, factor].some((times) => least * times <= count && count <= most * times);
}
