import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { BaseMediator } from './BaseMediator';

/** One page of a tabbed view. Its large backgrounds can leave memory while it is hidden. */
export abstract class BaseTabMediator<U extends Node = Node, A = any> extends BaseMediator<U, A> {
  /** With the skins that they had when the page was last seen. */
  private readonly backgrounds = new Map<Image, string>();

  byBeforeTabChanged(_index: number): void {}
  byTabChanged(_index: number): void {}
  onReuse(_index: number): void {}
  protected setBgSkin(): void {}

  /** Notes the pictures that lie directly in the container. */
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
