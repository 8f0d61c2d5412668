import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import type { CmdReceptionBossScoreLog } from '#protocol/net';
import { FeastProxy } from '../FeastProxy';

/** Opens the dialog to avenge a plunder, or shows a tip if the attacker is no longer in the boss ranking. */
export function openRevenge(control: Node, log: CmdReceptionBossScoreLog | undefined): void {
  const robber = FeastProxy.re.getBoss()?.scores.find(({ playerId }) => playerId === log?.atkId);
  if (log && robber) pushView(control, 'PlunderDialog', [robber, log.uuid]);
  else gameHooks.showTips(Language.feastNotListed);
}
