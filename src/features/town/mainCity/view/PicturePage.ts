import type { Node } from '#engine/Node';
import type { Panel } from '#engine/ui/Panel';
import { eBackgroundMusic } from '#framework/enums/views';
import { Global } from '#framework/util/Global';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { MusicManager } from '#kit/sound/MusicManager';
import type { MainCityTab } from '../MainCityTab';

interface PictureUI extends Node {
  /** The picture with all that stands on it, and the tiles behind. */
  readonly bg: Node;
  readonly bgBox: Node;
}

/** A tab of the main city: one picture, wider than the screen, with places to go to. */
export abstract class PicturePage<U extends PictureUI> extends BaseTabMediator<U> {
  protected abstract readonly tab: MainCityTab;
  protected abstract get panel(): Panel;
  protected readonly music: eBackgroundMusic = eBackgroundMusic.Building;

  /** A place of the picture comes into the middle of the screen. */
  protected centre(x: number, aside = 0): void {
    this.panel.scrollTo(x * this.ui.bg.scaleX - this.panel.width / 2 + aside, 0);
  }

  /** Where something stands on the picture; nothing for a name that nobody bears. */
  protected placeOf(name: string): number | undefined {
    const node = (this.ui as unknown as Record<string, Node | undefined>)[name];
    return node?.parent ? this.ui.bg.globalToLocal(node.parent.localToGlobal(node)).x : undefined;
  }

  /** The player looks at it: also when she comes back from somewhere else. */
  selectCurrentTab(): void {
    MusicManager.ins().playMusicById(this.music);
  }
  unSelectCurrentTab(): void {}

  /** While it is hidden, its large pictures are gone. */
  override setVisible(on: boolean): void {
    super.setVisible(on);
    Global.curMainCityTab = this.tab;
    if (on) {
      this.getAssets();
      this.selectCurrentTab();
    } else {
      this.unSelectCurrentTab();
      this.clearAssets();
    }
  }
}
