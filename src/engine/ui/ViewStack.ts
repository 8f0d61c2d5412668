import type { Node } from '../Node';
import { Box } from './Box';

/** Shows only one of its children, the page at `selectedIndex`. */
export class ViewStack extends Box {
  private index = -1;

  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(value: number) {
    if (value === this.index) return;
    this.index = value;
    this.showPage();
    this.event('change', value);
  }

  get selection(): Node | null {
    return this.children[this.index] ?? null;
  }

  override addChildAt<T extends Node>(child: T, index: number): T {
    super.addChildAt(child, index);
    this.showPage();
    return child;
  }

  private showPage(): void {
    for (const [index, page] of this.children.entries()) page.visible = index === this.index;
  }
}
