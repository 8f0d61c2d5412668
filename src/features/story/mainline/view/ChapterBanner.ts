import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from '../MainlineProxy';
import { StageRefMgr } from '../MainlineRefs';
import { endsChapter } from '../MainlineRules';

/** Dialogs after a level that have to close before the story continues. */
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

/** Whether one of the `POPUPS` is open or queued. Ignores covered ones: the player left them to come here. */
export const hasPendingPopup = (): boolean =>
  DialogViewManager.ins().isDialogInWaiting(POPUPS.filter((name) => !ViewMgr.it.isCovered(name)));

/** Opens the banner of a new chapter when the player has closed all dialogs after the last level. */
export class ChapterBanner {
  /** Chapter whose banner is due; 0 for none. */
  chapter = 0;
  /** Whether the player has closed the rewards of the chapter's last level. */
  private isDue = false;

  /** `showLevels` refreshes the list after a level that doesn't lead to a new chapter. */
  constructor(private readonly showLevels: () => void) {}

  /** Called when the server reports a level as passed. */
  completed(stageRefId: number): void {
    const stage = StageRefMgr.it.getStageRefById(stageRefId);
    const next = StageRefMgr.it.getStageRefById(stage?.nextStageRefId ?? 0);
    if (!stage || !next || !endsChapter(stage, next)) return;
    this.chapter = next.chapterRefId;
    clock.loop(LOOK_MS, this, this.show);
  }

  /** Called when the player has closed the rewards of a level. */
  passed(endsOne: boolean): void {
    if (endsOne && !MainlineProxy.re.isAllFinished()) this.isDue = true;
    else clock.loop(LOOK_MS, this, this.goOn);
  }

  /** Called when another level has begun. */
  forget(): void {
    this.isDue = false;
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
