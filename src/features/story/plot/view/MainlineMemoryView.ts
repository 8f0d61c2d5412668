import { clock } from '#engine/Clock';
import { view } from '#framework/view/view';
import { MainlineMemoryViewUI } from '#ui/plot/MainlineMemoryView';
import { replayableChapters } from '../replayableChapters';
import { MainlineMemoryItem } from './item/MainlineMemoryItem';

/** Lists the passed levels by chapter, so that the player can replay their scenes. */
export class MainlineMemoryView extends view(MainlineMemoryViewUI) {
  protected override updateUI(): void {
    const { boxChapters, boxNone, panel } = this.ui;
    const chapters = replayableChapters();
    boxChapters.destroyChildren();
    for (const { chapter, levels, isPassed } of chapters) {
      boxChapters.addChild(new MainlineMemoryItem()).show(chapter, levels, isPassed);
    }
    boxNone.visible = chapters.length === 0;
    (boxChapters.children.at(-1) as MainlineMemoryItem | undefined)?.fold(false);
    clock.frameOnce(1, this, () => panel.scrollTo(0, boxChapters.height));
  }
}
