import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';

const FILE = 'effect/plot/openEye/zy.sk';

/** She wakes: the picture appears between her lids. */
export class PlotOpenEyeView extends Skeleton {
  static play(container: Node): Promise<void> {
    const { width, height } = container;
    const eye = container.addChild(new PlotOpenEyeView());
    eye.pos(width / 2, height / 2).scale(Math.max(width / 750, height / 1334));
    return new Promise((done) => {
      eye.once('stopped', eye, () => {
        eye.destroy();
        done();
      });
      eye.load(FILE, null, false).play(0, false);
    });
  }
}
