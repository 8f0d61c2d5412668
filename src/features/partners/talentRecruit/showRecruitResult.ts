import { eITEM_TYPE } from '#framework/enums/items';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import type { CmdWishTreeRspMsg } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const { PriorityTalentRecruitEffect, PriorityTalentRecruitResult } = DialogViewManager;

/** Shows the result of recruiting in queued dialogs: the best partner, new partners, then all prizes. */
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
