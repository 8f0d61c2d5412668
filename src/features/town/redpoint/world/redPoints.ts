import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { serverBadgesOf } from '#world/kit/redPoints';
import type { World } from '#world/world';

export const requestHandlers: Handlers = {
  [CmdCode.RedPointList]: (player) => ({ infos: serverBadgesOf(player) }),
};

/** At the start of each day, sends online players the badges (red dots on icons) that the server computes. */
export function start(world: World): void {
  world.clock.each('day', () => {
    for (const player of world.online()) player.tell(CmdCode.RedPointChangeBc, { infos: serverBadgesOf(player) });
  });
}
