import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { CGuideUid } from '#framework/enums/guide';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideUIMgr } from './GuideUIMgr';
import { GuideUtils } from './GuideUtils';
import type { GuideVO } from './GuideVO';

const CITY_VIEW = 'MainCityView';
const TASK_DIALOG = 'MainTaskDialogView';
/** Delay in milliseconds after a view has opened, before the guide shows the way to a hidden control. */
const CALM_MS = 700;
/**
 * Maximum number of taps that may be needed to reach a step's control. If the control still isn't visible, the step is
 * skipped.
 */
const MAX_TAPS = 8;
const { uid14, uid16, uid19, uid27, uid34, uid36 } = CGuideUid;
/** Guide ids of buttons that close the top view. */
const CLOSE_BUTTONS = [uid14, uid19, uid27, uid16, uid34, uid36];

/** Finds the way to a step's control that isn't visible, for example because the player has closed its view. */
export class GuideNavigator {
  private step: GuideVO | null = null;
  private taps = 0;
  private view = '';
  private since = 0;

  begin(step: GuideVO | null): void {
    this.step = step;
    this.taps = 0;
    this.view = '';
  }

  /** Opens the view that the step needs, or returns the control that the player must tap to get there. */
  find(): Node | null {
    const { step } = this;
    const view = ViewMgr.it.getTop()?.mediatorName ?? '';
    if (view !== this.view || ViewMgr.it.isMoving) {
      this.view = view;
      this.since = clock.now;
    }
    if (!step || clock.now - this.since < CALM_MS) return null;
    const group = GuideNewRefMgr.it.getGroup(step.getGroupId());
    // Complete the step now: it is outdated, and its control may never appear again.
    if (group?.isThere(step) || (!step.getExEInfo().mediatorName && group?.isPast())) {
      step.getTrigger()?.finish();
      return null;
    }
    const before = this.earlierSteps(step);
    const led = before.map((each) => GuideUIMgr.find(each)).find((control) => control && GuideUtils.isTop(control));
    if (!openView(step, view) && (led || !before.some((each) => openView(each, view)))) {
      return led ?? (step.needMask ? findCloseButton() : null);
    }
    // Wait again, because the opened view may still be loading.
    this.since = clock.now;
    return null;
  }

  /** Steps before `step` in the same group, the latest first. */
  private earlierSteps(step: GuideVO): readonly GuideVO[] {
    const steps = GuideNewRefMgr.it.getGroup(step.getGroupId())?.steps ?? [];
    return steps.slice(0, Math.max(0, steps.indexOf(step))).reverse();
  }

  /** Counts a tap on the way to the step's control. Skips the step after too many taps. */
  taken(): void {
    if (++this.taps < MAX_TAPS || !this.step) return;
    GameLog.error(`Skipping step ${this.step.refId} of the guide, because its control was not found.`);
    this.step.getTrigger()?.finish();
  }
}

/** Opens the view that a step needs. Returns false if the view is already open or can't be opened now. */
function openView(step: GuideVO, top: string): boolean {
  const { mediatorName } = step.getExEInfo();
  if (!mediatorName || ViewMgr.it.getMediator(mediatorName)) return false;
  if (mediatorName === TASK_DIALOG && (top !== CITY_VIEW || Global.isPlayingFire)) return false;
  ViewMgr.it.push<any>(mediatorName);
  return true;
}

function findCloseButton(): Node | null {
  for (const id of CLOSE_BUTTONS) {
    const control = GuideUIMgr.get(id);
    if (control && typeof control !== 'function' && GuideUtils.isTop(control)) return control;
  }
  return null;
}
