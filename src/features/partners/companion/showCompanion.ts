import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { Image } from '#engine/ui/Image';

/** Picture of a vehicle or pet, with its size in pixels. */
export interface CompanionPicture {
  readonly skin: string;
  readonly width: number;
  readonly height: number;
  /** Path of an animation. Once the animation is loaded, it replaces the picture. */
  readonly skeleton?: string;
}

/** Shows a vehicle or pet in a box, scaled to fit and aligned to the bottom. */
export function showCompanion(box: Node, { skin, width, height, skeleton }: CompanionPicture, scale = 1): void {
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
