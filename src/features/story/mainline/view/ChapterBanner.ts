import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from '../MainlineProxy';
import { StageRefMgr } from '../MainlineRefs';
import { endsChapter } from '../MainlineRules';

/** Dialogs that can open after a level. The story continues when all of them are closed. */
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

/** Whether dialogs after a level, such as rewards, are open or queued. Ignores dialogs under a full-screen view. */
export const hasPendingPopup = (): boolean =>
  DialogViewManager.ins().isDialogInWaiting(POPUPS.filter((name) => !ViewMgr.it.isCovered(name)));

/** Decides when `MainlineChapterEffect`, the banner of a new chapter, opens: after all dialogs are closed. */
export class ChapterBanner {
  /** Number of the new chapter whose banner hasn't opened yet; 0 if no banner is waiting. */
  chapter = 0;
  /** True when the banner may open: the player has closed the reward dialog of the chapter's last level. */
  private isDue = false;

  /** `showLevels` refreshes the list of levels. Called after a level that doesn't end a chapter. */
  constructor(private readonly showLevels: () => void) {}

  /** Prepares the banner of the next chapter if the passed level was the last of its chapter. */
  completed(stageRefId: number): void {
    const stage = StageRefMgr.it.getStageRefById(stageRefId);
    const next = StageRefMgr.it.getStageRefById(stage?.nextStageRefId ?? 0);
    if (!stage || !next || !endsChapter(stage, next)) return;
    this.chapter = next.chapterRefId;
    clock.loop(LOOK_MS, this, this.show);
  }

  /**
   * Called when the player has closed the reward dialog of a level. `endsOne` is true if the level was the last of its
   * chapter.
   */
  passed(endsOne: boolean): void {
    if (endsOne && !MainlineProxy.re.isAllFinished()) this.isDue = true;
    else clock.loop(LOOK_MS, this, this.goOn);
  }

  /** Cancels the new chapter's banner, because the player has already started a level. */
  forget(): void {
    this.isDue = false;
    this.chapter = 0;
    clock.clear(this, this.show);
  }

  private goOn(): void {
    if (hasPendingPopup()) return;
    clock.clear(this, this.goOn);
    this.showLevels();
  }

  private show(): void {
    if (!this.isDue || hasPendingPopup()) return;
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
