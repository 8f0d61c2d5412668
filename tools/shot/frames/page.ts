import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { SceneView } from '#engine/scene/SceneView';
import { Image } from '#engine/ui/Image';
import { List } from '#engine/ui/List';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { DuelSide } from '#kit/cell/DuelSide';
import type { PriceButton } from '#kit/cell/PriceButton';
import type { PriceTag } from '#kit/cell/PriceTag';
import { sampleRows } from '#kit/cell/sampleRows';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { Wheel } from '#kit/cell/Wheel';
import { exampleFillers as screens } from './screens';
import type { FrameRole } from './specimens';

declare global {
  interface Window {
    /** Shows a specimen (a frame with sample content) on the empty stage. Returns the positions of its controls. */
    pose?(name: string): Promise<PosedSpecimen>;
  }
}

/** Position and size on the stage, in pixels. */
export interface Bounds {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface NamedBounds extends Bounds {
  readonly name: string;
  readonly type: string;
}

/** Position of a frame (a reusable layout) on the stage, with the positions of its controls and slots. */
export interface PosedSpecimen {
  readonly place: Bounds;
  readonly controls: readonly NamedBounds[];
  readonly slots: readonly NamedBounds[];
}

const TOP = 160;
/** Width by which the background exceeds the stage on each side, so that its edges aren't visible. */
const MARGIN = 60;
const SLOT = 'slot ';

const price = (): ItemVO => new ItemVO(100002, 60);
const goods = (): ItemVO[] => [price(), new ItemVO(100001, 8000), new ItemVO(200012, 3), new ItemVO(200303, 1)];

/**
 * Functions that fill a frame with sample content, by frame name. Only for frames that are empty until code fills them.
 */
const frameFillers: Readonly<Record<string, (node: any) => void>> = {
  duelSide: (side: DuelSide) => side.show({ name: '苏小棠', picture: 'ui/kit/card/101.png', power: 1_286_000 }),
  wheel: (wheel: Wheel) => wheel.show([...goods(), ...goods(), ...goods()]),
  price: (tag: PriceTag) => tag.show(price()),
  priceButton: (button: PriceButton) => button.show(price()),
  timeLine: (line: TimeLine) => line.until(TimerUtils.serverTime + 90_000_000),
};

let shown: Node | null = null;

/** Shows the sample scene of a frame on the empty stage. Returns the positions of its controls and slots. */
export async function pose(name: string, role: FrameRole, Layout: new () => SceneView): Promise<PosedSpecimen> {
  shown?.destroy();
  for (const child of stage.children) child.visible = false;
  const ground = stage.addChild(new Image());
  shown = ground;
  ground.skin = 'ui/kit/sheet.png';
  ground.pos(-MARGIN, -MARGIN);
  ground.size(stage.width + 2 * MARGIN, stage.height + 2 * MARGIN);
  const layout = ground.addChild(new Layout());
  const { specimen, boxBody } = layout as SceneView & { specimen?: Node; boxBody?: Node };
  const subject = (role === 'thing' ? specimen : role === 'content' && boxBody) || layout;
  if (role === 'thing') fill(name, subject);
  if (role === 'example') screens[name.replace('Example', '')]?.(layout);
  for (const list of listsIn(layout)) if (list.array.length === 0) list.array = rowsFor(name, list);
  const isWhole = layout.height >= stage.height;
  const isExample = role === 'example';
  const top = isExample ? (stage.height - layout.height) / 2 : TOP;
  layout.pos(MARGIN + (stage.width - layout.width) / 2, MARGIN + (isWhole ? 0 : top));
  // Wait until the engine has drawn a frame, which updates the layout's sizes.
  await new Promise((resolve) => setTimeout(resolve, 50));
  const place = isExample ? fullBoundsOf(layout) : stageBoundsOf(subject);
  const marks = isExample ? [] : [...controlsIn(subject)];
  const isAround = (mark: NamedBounds): boolean => mark.width >= place.width && mark.height >= place.height;
  return {
    place,
    controls: marks.filter(({ name }) => !name.startsWith(SLOT)),
    slots: marks
      .filter((mark) => mark.name.startsWith(SLOT) && !isAround(mark))
      .map((mark) => ({ ...mark, name: mark.name.slice(SLOT.length) })),
  };
}

function fill(name: string, node: Node): void {
  const [row] = (sampleRows as Readonly<Record<string, readonly unknown[]>>)[name] ?? [];
  if (row) Object.assign(node, { dataSource: row });
  else frameFillers[name]?.(node);
}

function* listsIn(node: Node): Generator<List> {
  if (node instanceof List) yield node;
  else for (const child of node.children) yield* listsIn(child);
}

/** Sample rows for lists that don't show game items, by the variable name of the list. */
const rowsByList: Readonly<Record<string, () => readonly unknown[]>> = {
  listAnswer: () => sampleRows.answerRow,
  listAttr: () => sampleRows.attributeRow,
  listPiece: () => goods().map((piece) => ({ piece, price: price(), state: 'open' })),
};

const rowsFor = (frame: string, list: List): readonly unknown[] =>
  frame === 'list' ? sampleRows.personRow : (rowsByList[list.$varName ?? ''] ?? goods)();

function* controlsIn(node: Node): Generator<NamedBounds> {
  for (const child of node.children) {
    if (!child.visible) continue;
    const name = child.name.startsWith(SLOT) ? child.name : child.$varName;
    if (name) yield { name, type: child.constructor.name, ...stageBoundsOf(child) };
    if (!(child instanceof SceneView || child instanceof List)) yield* controlsIn(child);
  }
}

/** Bounds of a node, extended upwards to include children that stick out at the top, but not at other sides. */
function fullBoundsOf(node: Node): Bounds {
  const place = stageBoundsOf(node);
  const y = Math.max(0, Math.min(place.y, ...node.children.map((child) => stageBoundsOf(child).y)));
  return { ...place, y, height: place.y + place.height - y };
}

function stageBoundsOf(node: Node): Bounds {
  const { x, y } = node.localToGlobal({ x: 0, y: 0 });
  const end = node.localToGlobal({ x: node.width, y: node.height });
  return { x, y, width: end.x - x, height: end.y - y };
}
