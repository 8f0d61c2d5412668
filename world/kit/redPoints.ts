import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';
import type { Player } from '../Player';

/**
 * Whether a badge (the red dot on an icon) is shown. If a view has several badges, the record contains the state of
 * each by name.
 */
type BadgeState = boolean | Readonly<Record<string, boolean>>;

/** Functions that return a badge's state, by the badge's type. Only for badges that the server computes. */
const badges = new Map<CmdRedPointType, (player: Player) => BadgeState>();

function badgeInfo(type: CmdRedPointType, light: BadgeState) {
  if (typeof light === 'boolean') return { type, show: light };
  const extInfo = Object.entries(light).map(([id, show]) => ({ id, show }));
  return { type, show: extInfo.some(({ show }) => show), extInfo };
}

/** Badge (the red dot on an icon) whose state the server computes. */
export interface Badge {
  /** Sends the badge's current state to the client. Call this after every change that may affect the badge. */
  tell(player: Player): void;
}

/** Registers a badge whose state the server computes. Most badges don't need this: the client computes them. */
export function defineServerBadge(type: CmdRedPointType, isLit: (player: Player) => BadgeState): Badge {
  badges.set(type, isLit);
  return {
    tell: (player) => player.tell(CmdCode.RedPointChangeBc, { infos: [badgeInfo(type, isLit(player))] }),
  };
}

/** States of all badges (red dots on icons) that the server computes for a player. */
export const serverBadgesOf = (player: Player): ReturnType<typeof badgeInfo>[] =>
  [...badges].map(([type, isLit]) => badgeInfo(type, isLit(player)));
