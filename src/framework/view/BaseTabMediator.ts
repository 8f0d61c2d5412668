import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { BaseMediator } from './BaseMediator';

/** Page of a tabbed view. Its large backgrounds can be released from memory while the page is hidden. */
export abstract class BaseTabMediator<U extends Node = Node, A = any> extends BaseMediator<U, A> {
  /**
   * Background images of this page, each with the path of the picture (`skin`) to restore when the page is shown again.
   */
  private readonly backgrounds = new Map<Image, string>();

  byBeforeTabChanged(_index: number): void {}
  byTabChanged(_index: number): void {}
  onReuse(_index: number): void {}
  protected setBgSkin(): void {}

  /**
   * Registers all images directly inside the container as backgrounds, so that `clearAssets` can release them from
   * memory.
   */
  protected initAssets(container: Node): void {
    this.setBgSkin();
    for (const child of container.children) {
      if (child instanceof Image && child.skin) this.backgrounds.set(child, child.skin);
    }
  }

  getAssets(): void {
    for (const [image, skin] of this.backgrounds) {
      if (image.skin) return;
      image.skin = skin;
    }
  }

  protected clearAssets(): void {
    for (const image of this.backgrounds.keys()) {
      const { skin } = image;
      if (!skin) return;
      this.backgrounds.set(image, skin);
      image.skin = '';
      loader.clear(skin);
    }
  }
}
