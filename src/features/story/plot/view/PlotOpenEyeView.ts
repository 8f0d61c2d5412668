import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { EYELID_ANIMATION } from '../loadDialogRes';

/** Transition in which the background appears between opening eyelids. */
export class PlotOpenEyeView extends Skeleton {
  /** Calls `onClosed` when the closed eyelids cover the picture. Resolves when the animation has ended. */
  static play(container: Node, onClosed: () => void): Promise<void> {
    const { width, height } = container;
    const eye = container.addChild(new PlotOpenEyeView());
    eye.pos(width / 2, height / 2).scale(Math.max(width / 750, height / 1334));
    eye.once('started', eye, onClosed);
    return new Promise((done) => {
      eye.once('stopped', eye, () => {
        eye.destroy();
        done();
      });
      eye.load(EYELID_ANIMATION, null, false).play(0, false);
    });
  }
}
