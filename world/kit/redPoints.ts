import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';
import type { Player } from '../Player';

/** Whether a badge is shown; or the same by name, for a view whose parts have a badge each. */
type BadgeState = boolean | Readonly<Record<string, boolean>>;

/** Badges that the server decides, by type. */
const badges = new Map<CmdRedPointType, (player: Player) => BadgeState>();

function infoOf(type: CmdRedPointType, light: BadgeState) {
  if (typeof light === 'boolean') return { type, show: light };
  const extInfo = Object.entries(light).map(([id, show]) => ({ id, show }));
  return { type, show: extInfo.some(({ show }) => show), extInfo };
}

export interface Badge {
  /** Sends the current state to the client. Call it after every change that may affect the badge. */
  tell(player: Player): void;
}

/** Registers a badge that the server decides. The client decides most badges without it. */
export function badge(type: CmdRedPointType, isLit: (player: Player) => BadgeState): Badge {
  badges.set(type, isLit);
  return {
    tell: (player) => player.tell(CmdCode.RedPointChangeBc, { infos: [infoOf(type, isLit(player))] }),
  };
}

export const serverBadgesOf = (player: Player): ReturnType<typeof infoOf>[] =>
  [...badges].map(([type, isLit]) => infoOf(type, isLit(player)));
