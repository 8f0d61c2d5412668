import { ViewMgr } from '#framework/view/ViewMgr';
import { BargainProxy } from './BargainProxy';

/** Back to the table, if a deal is still being negotiated; else to the ladder. */
export function enterBargain(): void {
  const stage = BargainProxy.re.getCurStage();
  if (stage > 0) void BargainProxy.re.sendBargainIntoStage(stage);
  else ViewMgr.it.push('BargainMainView');
}
