import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';
import type { Player } from '../Player';

/** Whether a badge is lit; or by name, for a screen whose parts have one each. */
type Light = boolean | Readonly<Record<string, boolean>>;

/** The badges that the world decides, by kind. */
const badges = new Map<CmdRedPointType, (player: Player) => Light>();

function infoOf(type: CmdRedPointType, light: Light) {
  if (typeof light === 'boolean') return { type, show: light };
  const extInfo = Object.entries(light).map(([id, show]) => ({ id, show }));
  return { type, show: extInfo.some(({ show }) => show), extInfo };
}

export interface Badge {
  /** After whatever may have lit it or put it out. */
  tell(player: Player): void;
}

/** Only few badges are the server's; all others the client decides by itself. */
export function badge(type: CmdRedPointType, isLit: (player: Player) => Light): Badge {
  badges.set(type, isLit);
  return {
    tell: (player) => player.tell(CmdCode.RedPointChangeBc, { infos: [infoOf(type, isLit(player))] }),
  };
}

export const badgesOf = (player: Player): ReturnType<typeof infoOf>[] =>
  [...badges].map(([type, isLit]) => infoOf(type, isLit(player)));
