import { Animation } from '#engine/ani/Animation';
import { type Callback, call } from '#engine/Handler';
import { Node } from '#engine/Node';

/** A mask without any surface would cover nothing. */
const LEAST = 0.001;

export const DisplayUtils = {
  /** Without `plays` it stands on its second frame. The end is told in every case. */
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

  /** Shows a part of a round picture, such as how much of a ring is done. In degrees, clockwise from the right. */
  setCircleMask(picture: Node, part: number, from: number, whole: number, radius: number): void {
    picture.mask ??= new Node();
    const [start, end] = [from, from + whole * (part || LEAST)].map((degrees) => (degrees * Math.PI) / 180);
    picture.mask.draw.clear().moveTo(radius, radius).arc(radius, radius, radius, start!, end!).fill(0);
  },
};
