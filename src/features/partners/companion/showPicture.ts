import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { Image } from '#engine/ui/Image';

/** In which vehicles and pets are drawn. */
export interface Drawn {
  readonly skin: string;
  readonly width: number;
  readonly height: number;
  /** What takes its place once it is there: it moves. */
  readonly skeleton?: string;
}

/** Shows somebody's companion in a box, as large as that allows, on its lower edge. */
export function showPicture(box: Node, { skin, width, height, skeleton }: Drawn, scale = 1): void {
  box.destroyChildren();
  const size = scale * Math.min(box.width / width, box.height / height);
  const picture = box.addChild(new Image());
  Object.assign(picture, { skin, width: width * size, height: height * size, centerX: 0, bottom: 0 });
  if (!skeleton) return;
  const moving = box
    .addChild(new Skeleton())
    .pos(box.width / 2, box.height)
    .scale(size);
  moving.load(skeleton, () => {
    picture.visible = moving.duration === 0;
  });
}
