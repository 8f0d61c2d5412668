import { ViewMgr } from '#framework/view/ViewMgr';
import { BargainProxy } from './BargainProxy';

/** Resumes the unfinished negotiation. If there is none, opens the list of deals. */
export function enterBargain(): void {
  const stage = BargainProxy.re.getCurStage();
  if (stage > 0) void BargainProxy.re.sendBargainIntoStage(stage);
  else ViewMgr.it.push('BargainMainView');
}
