import { eITEM_TYPE } from '#framework/enums/items';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import type { CmdWishTreeRspMsg } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const { PriorityTalentRecruitEffect, PriorityTalentRecruitResult } = DialogViewManager;

/**
 * Shows the result of recruiting: first the best partner, then the introductions of new partners, then all prizes. The
 * dialogs are queued, so the later ones still open if the player skips one or leaves the recruiting view.
 */
export function showRecruitResult(answer: CmdWishTreeRspMsg): void {
  if (TalentRecruitProxy.typeOf(answer.refId) < 0) return;
  const { type, kind, fixed, won } = TalentRecruitProxy.re.outcomeOf(answer);
  const [best] = won;
  const queue = DialogViewManager.ins();
  if (best?.type === eITEM_TYPE.talent) {
    queue.pushWithPriority(PriorityTalentRecruitEffect, 'TalentRecruitEffectView', [best.itemRefId]);
  }
  queue.pushWithPriority(PriorityTalentRecruitResult, 'TalentRecruitResultView', [type, kind, fixed, won]);
}
