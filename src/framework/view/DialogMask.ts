import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Image } from '#engine/ui/Image';
import { ScreenAdapter } from './ScreenAdapter';

/** Darkens the views below a dialog. With an opacity of 0, the mask is invisible and only blocks taps. */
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
