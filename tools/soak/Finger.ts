import { goBack } from '#boot/backKey';
import type { Node, XY } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Button } from '#engine/ui/Button';
import { TextInput } from '#engine/ui/TextInput';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Distance in pixels between the positions at which controls are searched, about the width of a finger. */
const STEP = 45;
const TEXTS = ['1', '20', '花', 'a<b>', '阿梨&'];

/** Control that reacts to taps, with a position at which it can be tapped. */
export interface TapTarget {
  readonly node: Node;
  readonly at: XY;
  /** Names of the view and of the control, joined by "/". All cells of a list share one name. */
  readonly name: string;
}

/** Taps controls at random. Prefers those that were tapped least, and those whose taps sent requests. */
export class Finger {
  /**
   * Values that make it less likely that a control is tapped again, by the control's name. A value grows with each tap,
   * and faster if the tap sends no request.
   */
  private readonly penalties = new Map<string, number>();

  constructor(
    private readonly random: () => number,
    private readonly requests: () => number,
  ) {}

  /** Taps a random control, and enters a text if the control is a text input. Sometimes leaves the view instead. */
  move(): void {
    const target = this.choose();
    if (target) this.tap(target);
  }

  /** Chooses a random control. Sometimes leaves the view instead, and returns undefined. */
  choose(): TapTarget | undefined {
    const { random } = this;
    const views = ViewMgr.it.getNameList().split(',');
    if (views.length > 1 && random() < 0.05) {
      goBack();
      return undefined;
    }
    const controls = [...this.controls()].map(([node, at]) => {
      const name = `${views.at(-1)}/${nameOf(node)}`;
      return { node, at, name, wish: (random() * tapWeightOf(node)) / (1 + (this.penalties.get(name) ?? 0)) };
    });
    return controls.sort((a, b) => b.wish - a.wish)[0];
  }

  /** Taps a control, and enters a text if the control is a text input. */
  tap({ node, at, name }: TapTarget): void {
    const requests = this.requests();
    stage.pointer('down', at.x, at.y);
    stage.pointer('up', at.x, at.y);
    const boredom = this.requests() === requests ? 1 : 0.3;
    this.penalties.set(name, (this.penalties.get(name) ?? 0) + boredom);
    if (node instanceof TextInput) node.text = TEXTS[Math.floor(this.random() * TEXTS.length)]!;
  }

  /** Finds all controls that react to taps, each with a position at which it can be tapped. */
  private controls(): Map<Node, XY> {
    const found = new Map<Node, XY>();
    const [left, top] = [this.random() * STEP, this.random() * STEP];
    for (let y = top; y < stage.height; y += STEP) {
      for (let x = left; x < stage.width; x += STEP) {
        const node = findTapTarget(stage.nodeAt(x, y));
        if (node) found.set(node, { x, y });
      }
    }
    return found;
  }
}

/** Returns the control that handles a tap on `hit`. */
function findTapTarget(hit: Node): Node | null {
  for (let node: Node | null = hit; node && node !== stage; node = node.parent) {
    if (node.givesWay || node.hasListener('click')) return node;
  }
  return null;
}

/**
 * Weight of a control in the random choice. Higher for buttons, which do more than images, and low for controls that
 * close the view.
 */
function tapWeightOf(node: Node): number {
  if (/mask|close|back/i.test(nameOf(node))) return 0.2;
  return node instanceof Button ? 1.5 : 1;
}

/** Name of a control. All cells of a list share one name. */
const nameOf = (node: Node): string => node.$varName ?? (node.name || node.constructor.name);
