import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { Label } from '#engine/ui/Label';
import { Skinned } from '#engine/ui/Skinned';
import { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';
import { parseNumbers, type ShownNumber } from './shownNumbers';

/** Number that a view shows beside a picture, such as the price on a button. */
export interface ShownAmount extends ShownNumber {
  readonly picture: string;
  /** Distance to the tapped control: how many of its ancestors don't contain the picture. */
  readonly distance: number;
}

/** Maximum number of levels in the display tree between a picture and the node that also contains its number. */
const MAX_LEVELS = 4;
/** Maximum number of labels beside a picture. With more, it's unclear which of them belongs to the picture. */
const MAX_LABELS = 2;
const OWNED = '拥有';

/** Lists the numbers beside pictures in a view. Leaves out how much the player owns. */
export function readAmounts(view: Node, control: Node): ShownAmount[] {
  const around: Node[] = [];
  for (let node: Node | null = control; node; node = node === view ? null : node.parent) around.push(node);
  return visibleNodes(view).flatMap((node) => {
    if (!(node instanceof Skinned) || !node.skin) return [];
    const distance = around.findIndex((one) => one.contains(node));
    return numbersBeside(node, view).map((number) => ({ ...number, picture: node.skin, distance }));
  });
}

function numbersBeside(picture: Node, view: Node): ShownNumber[] {
  let box: Node | null = picture;
  for (let level = 0; level < MAX_LEVELS && box && box !== view; level++, box = box.parent) {
    const texts = visibleNodes(box).flatMap((node) => (node instanceof Label && /\d/.test(node.text) ? node.text : []));
    if (texts.length > 0) return texts.length > MAX_LABELS ? [] : texts.flatMap(readAmount);
  }
  return [];
}

/** Reads the needed amount of "3/5", or the first number of other texts. */
const readAmount = (text: string): ShownNumber[] =>
  text.startsWith(OWNED) ? [] : parseNumbers(text.split('/').at(-1)!).slice(0, 1);

/** Visible nodes in a part of a view, except counters of the player's items. */
export function visibleNodes(node: Node): Node[] {
  if (!node.visible || node instanceof TitleResInfoItem) return [];
  return [node, ...node.children.flatMap(visibleNodes)];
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
