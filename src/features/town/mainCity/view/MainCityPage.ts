import type { Node } from '#engine/Node';
import type { Panel } from '#engine/ui/Panel';
import { eBackgroundMusic } from '#framework/enums/views';
import { Global } from '#framework/util/Global';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { MusicManager } from '#kit/sound/MusicManager';
import type { MainCityTab } from '../MainCityTab';

interface PictureUI extends Node {
  /** `bg` contains the whole scene, `bgBox` only the tiles of its background picture. */
  readonly bg: Node;
  readonly bgBox: Node;
}

/** Base class of the main city's tabs that show a scene. The scene is wider than the screen and scrolls sideways. */
export abstract class MainCityPage<U extends PictureUI> extends BaseTabMediator<U> {
  protected abstract readonly tab: MainCityTab;
  protected abstract get panel(): Panel;
  protected readonly music: eBackgroundMusic = eBackgroundMusic.Building;

  /** Scrolls so that position `x` of the scene is `aside` pixels left of the middle of the screen. */
  protected centre(x: number, aside = 0): void {
    this.panel.scrollTo(x * this.ui.bg.scaleX - this.panel.width / 2 + aside, 0);
  }

  /** X position of a node in the scene, or undefined if the scene has no node with this name. */
  protected placeOf(name: string): number | undefined {
    const node = (this.ui as unknown as Record<string, Node | undefined>)[name];
    return node?.parent ? this.ui.bg.globalToLocal(node.parent.localToGlobal(node)).x : undefined;
  }

  /** Called when the tab is shown, and when the player returns to the tab from another view. Plays the tab's music. */
  selectCurrentTab(): void {
    MusicManager.ins().playMusicById(this.music);
  }
  unSelectCurrentTab(): void {}

  /** Unloads the large pictures while the tab is hidden. */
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
