import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';

/** What one player can do to another, by the row that tells of it. */
export enum ePrank {
  /** Another head than her own, and a silly title: there are several to choose from. */
  head = 1,
  title = 2,
  egg = 3,
  /** While it lasts, she stammers. */
  cloud = 4,
}

/** The one way in which an egg is thrown, and a cloud sent. */
export const ONLY_WAY: Readonly<Record<ePrank.egg | ePrank.cloud, number>> = { [ePrank.egg]: 11, [ePrank.cloud]: 12 };

/** Whom she has in mind. */
export interface Victim {
  readonly playerId: number;
  readonly name: string;
  readonly serverId?: number;
}

/** Says so if she did it often enough today. */
export function mayPrank(deed: ePrank): boolean {
  const isLeft = GlobalData.player.getPrankCount(deed) > 0;
  if (!isLeft) {
    gameHooks.showTips(`${InteractionOptionRefMgr.it.getInteractionRef(deed)?.name ?? ''}${Language.p728}`);
  }
  return isLeft;
}
