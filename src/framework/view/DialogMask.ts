import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { ScreenAdapter } from './ScreenAdapter';

/** The dark of the look, which is plum and never black. */
const SHADE = '#2e1828';

/** Darkens what lies below a dialog; with a fill of 0 it is an invisible lock that catches every tap. */
export class DialogMask extends Node {
  private readonly fill = this.addChild(new Node());

  constructor() {
    super();
    this.visible = false;
    this.fill.alpha = 0;
    this.fit();
    stage.on('stageresize', this, this.fit);
  }

  show(on: boolean): void {
    this.visible = on;
  }

  setAlpha(alpha: number): void {
    this.fill.alpha = alpha;
  }

  private fit(): void {
    ScreenAdapter.adjustSize(this);
    this.fill.size(this.width, this.height);
    this.fill.draw.clear().rect(0, 0, this.width, this.height).fill(SHADE);
  }
}
