import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Image } from '#engine/ui/Image';
import { ScreenAdapter } from './ScreenAdapter';

/** Darkens what lies below a dialog; with a fill of 0 it is an invisible lock that catches every tap. */
export class DialogMask extends Node {
  private readonly fill = this.addChild(new Image());

  constructor() {
    super();
    this.visible = false;
    this.fill.alpha = 0;
    this.fill.skin = 'ui/kit/shade.png';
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
  }
}
