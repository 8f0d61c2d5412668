import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';

/** Kinds of pranks on other players. The values are ids in `InteractionRef`. */
export enum ePrank {
  /** Replaces the target's avatar with a funny picture that the player chooses. */
  head = 1,
  title = 2,
  egg = 3,
  /** Makes the target's chat messages stammer. */
  cloud = 4,
}

/** Ids in `InteractionOptionRef` of the two pranks that have only one variant: thrown egg and stammering. */
export const PRANK_OPTION_IDS: Readonly<Record<ePrank.egg | ePrank.cloud, number>> = {
  [ePrank.egg]: 11,
  [ePrank.cloud]: 12,
};

/** Target of a prank, a gift or a penalty. */
export interface TargetPlayer {
  readonly playerId: number;
  readonly name: string;
  readonly serverId?: number;
}

/** Whether the player can play this prank again today. If not, shows a tip. */
export function checkPranksLeft(deed: ePrank): boolean {
  const isLeft = GlobalData.player.getPrankCount(deed) > 0;
  if (!isLeft) {
    gameHooks.showTips(`${InteractionOptionRefMgr.it.getInteractionRef(deed)?.name ?? ''}${Language.p728}`);
  }
  return isLeft;
}
