import { Animation } from '#engine/ani/Animation';
import { type Callback, call } from '#engine/Handler';
import { Node } from '#engine/Node';

/** Value that replaces a `part` of 0 in `setCircleMask`: an empty mask would show the whole picture. */
const MIN_PART = 0.001;

export const DisplayUtils = {
  /**
   * Plays a frame animation. Calls `ended` after the first run, or if the file is missing. If `plays` is false, the
   * animation stands still on its second frame, and `ended` is never called.
   */
  playAni(path: string, parent: Node, loop = false, removes = true, ended?: Callback | null, plays = true): Animation {
    const animation = parent.addChild(new Animation());
    animation.load(path, () => plays || animation.stopAt(1));
    if (plays) animation.play(0, loop);
    animation.once('complete', animation, () => {
      if (removes && !loop) animation.destroy();
      call(ended);
    });
    return animation;
  },

  playAniByName: (name: string, parent: Node, loop = false, removes = true, ended?: Callback | null): Animation =>
    DisplayUtils.playAni(`ani/${name}.ani`, parent, loop, removes, ended),

  /**
   * Shows only a sector of a round picture, such as a circular progress bar. `part` is the progress from 0 to 1, `from`
   * the start angle, and `whole` the size of the sector at full progress. Angles are in degrees, clockwise from the
   * right.
   */
  setCircleMask(picture: Node, part: number, from: number, whole: number, radius: number): void {
    picture.mask ??= new Node();
    const [start, end] = [from, from + whole * (part || MIN_PART)].map((degrees) => (degrees * Math.PI) / 180);
    picture.mask.draw.clear().moveTo(radius, radius).arc(radius, radius, radius, start!, end!).fill(0);
  },
};
