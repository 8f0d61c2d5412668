import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from '../MainlineProxy';
import { StageRefMgr } from '../MainlineRefs';
import { endsChapter } from '../MainlineRules';

/** What she is shown after a level, before the story goes on. */
const POPUPS = [
  'ItemRewardDialog',
  'IdentityPromoteDialog',
  'DressDetailView',
  'TalentGetDialog',
  'SoulmateUnlockDialog',
  'NewPlotDialog',
  'FuncOpenDialog',
  'LimitGiftDialog',
  'DyFirstChargeDialog',
];
const LOOK_MS = Second / 2;

/** Not with what she left to come here. */
export const isCelebrating = (): boolean =>
  DialogViewManager.ins().isDialogInWaiting(POPUPS.filter((name) => !ViewMgr.it.isCovered(name)));

/** The banner of the next chapter: it comes once she has seen all that the last one brought. */
export class ChapterBanner {
  /** The chapter that it is due for, or 0. */
  chapter = 0;
  /** She has seen the last level's rewards. */
  private isDue = false;

  /** After a level that no chapter ends with, the levels are shown anew. */
  constructor(private readonly showLevels: () => void) {}

  /** The server calls a level passed. */
  completed(stageRefId: number): void {
    const stage = StageRefMgr.it.getStageRefById(stageRefId);
    const next = StageRefMgr.it.getStageRefById(stage?.nextStageRefId ?? 0);
    if (!stage || !next || !endsChapter(stage, next)) return;
    this.chapter = next.chapterRefId;
    clock.loop(LOOK_MS, this, this.show);
  }

  /** She has put a level's rewards away. */
  passed(endsOne: boolean): void {
    if (endsOne && !MainlineProxy.re.isAllFinished()) this.isDue = true;
    else clock.loop(LOOK_MS, this, this.goOn);
  }

  /** Another level has begun. */
  forget(): void {
    this.isDue = false;
  }

  private goOn(): void {
    if (isCelebrating()) return;
    clock.clear(this, this.goOn);
    this.showLevels();
  }

  private show(): void {
    if (!this.isDue || isCelebrating()) return;
    clock.clear(this, this.show);
    const { chapter } = this;
    const view = ViewMgr.it.getMediator('MainlineChapterView');
    MainlineProxy.re.isChapterEffect = true;
    this.isDue = false;
    void MainlineProxy.re.requestSceneInfo().finally(() => {
      const isOpen = view !== null && ViewMgr.it.getMediator('MainlineChapterView') === view;
      if (isOpen) ViewMgr.it.push('MainlineChapterEffect', chapter);
      this.chapter = 0;
    });
  }

  clear(): void {
    clock.clearAll(this);
  }
}
