import { clock } from '#engine/Clock';
import { FlashFilter } from '#engine/FlashFilter';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';

const TIME = 400;
const BRIGHTEST = 0.8;

class Blink extends Script {
  private readonly filter = new FlashFilter();
  private start = 0;
  private colour = '';

  flash(colour: string): void {
    this.colour = colour;
    this.start = clock.now;
    const { owner, filter } = this;
    if (!owner.filters.includes(filter)) owner.filters = [...owner.filters, filter];
    clock.frameLoop(1, this, this.step);
    this.step();
  }

  private step(): void {
    const passed = (clock.now - this.start) / TIME;
    if (passed < 1) this.filter.light(this.colour, BRIGHTEST * (1 - Math.abs(2 * passed - 1)));
    else this.end();
  }

  private end(): void {
    clock.clear(this, this.step);
    this.owner.filters = this.owner.filters.filter((filter) => filter !== this.filter);
  }

  override onDestroy(): void {
    this.end();
    this.filter.destroy();
  }
}

/** Flashes a node once in a colour, for example to point out a counter. */
export function doBlin(node: Node, colour = '#ffffff'): void {
  if (node.parent) node.addScript(Blink).flash(colour);
}
