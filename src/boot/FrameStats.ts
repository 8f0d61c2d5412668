import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { Label } from '#engine/ui/Label';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';

/** Debug label with the frame rate and the texture memory, to find slow screens. */
export class FrameStats extends Label {
  private frame = clock.frame;

  show(): void {
    stage.addChild(this);
    this.timerLoop(1000, this.count);
  }

  private count(): void {
    this.text = `${clock.frame - this.frame} fps  ${AutoAssetMgr.it.gpuMemory} MB`;
    this.frame = clock.frame;
  }
}
