import type { Label } from '#engine/ui/Label';
import type { ObservatoryVO } from '../ObservatoryVO';

const [SOME, NONE] = ['#a2efa6', '#e65d57'];

interface Tries {
  readonly lblCount: Label;
  readonly lblMost: Label;
}

/** Shows how many of today's free attempts at contest stages are left: "2/3". */
export function showFreeAttempts(
  { lblCount, lblMost }: Tries,
  { refMgr, stageCount }: ObservatoryVO,
  some = SOME,
): void {
  lblCount.text = `${Math.max(0, stageCount)}`;
  lblCount.color = stageCount > 0 ? some : NONE;
  lblMost.text = `/${refMgr.getConfigRef().dailyQuickStage}`;
}
