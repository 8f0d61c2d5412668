import { Script } from '#engine/Script';
import type { Image } from '#engine/ui/Image';
import type { List } from '#engine/ui/List';

/** Fills a list with up to `max` copies of a picture, such as one star for each level. */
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
