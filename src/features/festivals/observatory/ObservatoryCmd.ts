import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { confirmAction } from '#kit/view/ask';
import { holdFeast } from './holdFeast';
import { ObservatoryProxy } from './ObservatoryProxy';

/** Opens a player's feast. When the player has completed the required suit, asks whether to hold a feast. */
export class ObservatoryCmd implements Command {
  execute({ name, body }: Notification): void {
    if (name === NotifyName.ObservatoryFeastOpenTips) whenIdle(isNoDialogOpen, () => void offerFeast(body));
    else if (body) ViewMgr.it.push('ObservatoryFeast', body);
    else gameHooks.showTips(Language.m112);
  }
}

/** Whether all dialogs are closed. The player first sees the new clothes, then the offer to hold a feast. */
const isNoDialogOpen = (): boolean => ViewMgr.it.isFree && !ViewMgr.it.getTop()?.isDialog();

async function offerFeast(activityId: string): Promise<void> {
  const { suitRefId = 0 } = ObservatoryProxy.re.getRefMgr(activityId)?.getConfigRef() ?? {};
  const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
  if (suit && (await confirmAction(StringUtil.format(Language.m104, suit.name))))
    await holdFeast(activityId, activityId);
}
