import { clock } from '#engine/Clock';
import { Image } from '#engine/ui/Image';
import { WidgetFlowerUI } from '#ui/industry/item/WidgetFlower';

/** Table in a shop with the flowers that friends gave. */
export class WidgetFlower extends WidgetFlowerUI {
  /** Shows `count` flowers, or as many as the table has room for. */
  show(count: number): void {
    const places = this.children.filter((child): child is Image => child instanceof Image && child.name !== '');
    clock.clearAll(this);
    for (const [i, place] of places.entries()) {
      if (i >= count) place.skin = '';
      else clock.frameOnce(i + 1, this, () => (place.skin = 'icon/industryDecorate/flower_01.png'));
    }
  }
}
