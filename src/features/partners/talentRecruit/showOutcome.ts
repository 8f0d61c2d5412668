import { eITEM_TYPE } from '#framework/enums/items';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import type { CmdWishTreeRspMsg } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const { PriorityTalentRecruitEffect, PriorityTalentRecruitResult } = DialogViewManager;

/**
 * What a draw brought: first the best partner, then everything. Whoever is new introduces herself in between. All wait in
 * one queue, so that neither a skipped picture nor a closed page loses the rest.
 */
export function showOutcome(answer: CmdWishTreeRspMsg): void {
  if (TalentRecruitProxy.typeOf(answer.refId) < 0) return;
  const { type, kind, fixed, won } = TalentRecruitProxy.re.outcomeOf(answer);
  const [best] = won;
  const queue = DialogViewManager.ins();
  if (best?.type === eITEM_TYPE.talent) {
    queue.pushWithPriority(PriorityTalentRecruitEffect, 'TalentRecruitEffectView', [best.itemRefId]);
  }
  queue.pushWithPriority(PriorityTalentRecruitResult, 'TalentRecruitResultView', [type, kind, fixed, won]);
}
