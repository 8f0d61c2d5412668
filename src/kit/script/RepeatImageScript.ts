import { Script } from '#engine/Script';
import type { Image } from '#engine/ui/Image';
import type { List } from '#engine/ui/List';

/** Repeats a picture in a list, such as a star for each level. */
export class RepeatImageScript extends Script {
  max = 5;

  update(count: number, skin: string): void {
    const list = this.owner as List<string, Image>;
    list.renderHandler = (image: Image, index: number) => {
      image.skin = list.getItem(index) ?? '';
    };
    list.array = Array(Math.min(count, this.max)).fill(skin);
  }
}
