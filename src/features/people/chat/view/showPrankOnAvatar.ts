import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { PathUtil } from '#framework/util/PathUtil';
import type { IdentityHeadItem } from '#kit/player/IdentityHeadItem';
import { ChatProxy } from '../ChatProxy';
import { ePrank } from '../pranks';

/** Shows a prank, such as a thrown egg, on a player's avatar. Returns its row in `InteractionOptionRef`. */
export function showPrankOnAvatar({ imgFrame, imgHead }: IdentityHeadItem, playerId: number) {
  const option = InteractionOptionRefMgr.it.getInteractionOptionRef(ChatProxy.re.getPrank(playerId)?.prankOptId ?? 0);
  if (option && option.operateRefId !== ePrank.title) {
    const mark = option.operateRefId === ePrank.head ? imgHead : imgFrame;
    mark.skin = PathUtil.getInteractionIcon(option.icon);
  }
  return option;
}
