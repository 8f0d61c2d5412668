import { goBack } from '#boot/backKey';
import type { Node, XY } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Button } from '#engine/ui/Button';
import { TextInput } from '#engine/ui/TextInput';
import { ViewMgr } from '#framework/view/ViewMgr';

/** A finger's breadth. */
const STEP = 45;
const TEXTS = ['1', '20', '花', 'a<b>', '阿梨&'];

/** Plays without a plan, yet curiously: it likes best what it has tapped least, or what made the client ask the world. */
export class Finger {
  /** By control. It grows with each tap, faster when nothing is asked of the world. */
  private readonly boredom = new Map<string, number>();

  constructor(
    private readonly random: () => number,
    private readonly requests: () => number,
  ) {}

  /** Taps something that answers, types, or goes back where that is possible. */
  move(): void {
    const { random } = this;
    const views = ViewMgr.it.getNameList().split(',');
    if (views.length > 1 && random() < 0.05) {
      goBack();
      return;
    }
    const controls = [...this.controls()].map(([node, at]) => {
      const name = `${views.at(-1)}/${nameOf(node)}`;
      return { node, at, name, wish: (random() * appealOf(node)) / (1 + (this.boredom.get(name) ?? 0)) };
    });
    const best = controls.sort((a, b) => b.wish - a.wish)[0];
    if (!best) return;
    const requests = this.requests();
    stage.pointer('down', best.at.x, best.at.y);
    stage.pointer('up', best.at.x, best.at.y);
    const boredom = this.requests() === requests ? 1 : 0.3;
    this.boredom.set(best.name, (this.boredom.get(best.name) ?? 0) + boredom);
    if (best.node instanceof TextInput) best.node.text = TEXTS[Math.floor(random() * TEXTS.length)]!;
  }

  /** What answers a tap, each with a place where it can be reached. */
  private controls(): Map<Node, XY> {
    const found = new Map<Node, XY>();
    const [left, top] = [this.random() * STEP, this.random() * STEP];
    for (let y = top; y < stage.height; y += STEP) {
      for (let x = left; x < stage.width; x += STEP) {
        const node = answering(stage.nodeAt(x, y));
        if (node) found.set(node, { x, y });
      }
    }
    return found;
  }
}

/** The control that a tap is meant for. */
function answering(hit: Node): Node | null {
  for (let node: Node | null = hit; node && node !== stage; node = node.parent) {
    if (node.givesWay || node.hasListener('click')) return node;
  }
  return null;
}

/** Buttons do more than pictures, and she need not leave a view as soon as it is open. */
function appealOf(node: Node): number {
  if (/mask|close|back/i.test(nameOf(node))) return 0.2;
  return node instanceof Button ? 1.5 : 1;
}

/** Cells of a list are alike. */
const nameOf = (node: Node): string => node.$varName ?? (node.name || node.constructor.name);
