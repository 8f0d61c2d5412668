import { ChapterRefMgr, type StoryLevel } from '#features/story/mainline/MainlineRefs';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { MainlineMemoryItemUI } from '#ui/plot/item/MainlineMemoryItem';

/** Chapter with replayable levels. A tap expands or collapses it. */
export class MainlineMemoryItem extends MainlineMemoryItemUI {
  constructor() {
    super();
    this.fold(true);
    this.boxChapter.on('click', this, () => this.fold(this.listLevel.visible));
  }

  show(chapter: number, levels: readonly StoryLevel[], isPassed: boolean): this {
    this.txtName.text = ChapterRefMgr.it.getChapterRefById(chapter)?.name ?? '';
    this.lbChapter.text = StringUtil.format(Language.p542, numberToChinese(chapter));
    this.imgPass.visible = isPassed;
    this.listLevel.array = levels;
    return this;
  }

  fold(on: boolean): void {
    this.listLevel.visible = !on;
    this.boxSelect.visible = !on;
  }
}
