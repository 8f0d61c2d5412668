import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { GuildNoctivagantProxy } from './GuildNoctivagantProxy';

/** Reminds a guild member to join the guild patrol, or all members if `playerId` is 0. */
export function remindOfPatrol(button: Node, playerId: number): void {
  const { re } = GuildNoctivagantProxy;
  if (re.isOpening()) void submit(button, () => re.sendGuildNoctivagantTips(playerId, GlobalData.player.guildId));
  else UIHelper.showTips(Language.p765);
}
