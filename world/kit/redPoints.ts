import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';
import type { Player } from '../Player';

/** The badges that the world decides, by kind. */
const badges = new Map<CmdRedPointType, (player: Player) => boolean>();

export interface Badge {
  /** After whatever may have lit it or put it out. */
  tell(player: Player): void;
}

/** Only few badges are the server's; all others the client decides by itself. */
export function badge(type: CmdRedPointType, isLit: (player: Player) => boolean): Badge {
  badges.set(type, isLit);
  return {
    tell: (player) => player.tell(CmdCode.RedPointChangeBc, { infos: [{ type, show: isLit(player) }] }),
  };
}

export const badgesOf = (player: Player): { type: CmdRedPointType; show: boolean }[] =>
  [...badges].map(([type, isLit]) => ({ type, show: isLit(player) }));
