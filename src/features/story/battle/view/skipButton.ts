import type { Button } from '#engine/ui/Button';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';

const SKIP = eOpenRefId.skipBattle;

/** Shows a battle's skip button. Hidden if purchases are hidden, because a VIP level can unlock skipping. */
export function showSkipButton(button: Button, skip: () => void): void {
  button.visible = !gameHooks.hideRecharge();
  button.clickHandler = skip;
  if (gameHooks.functionClosed(SKIP)) UIHelper.addVipUnlockItem(button, SKIP);
}

/** Whether the player may skip battles. Shows the reason if not. */
export const canSkipBattle = (): boolean => OpenMgr.checkTipsOpen(SKIP);

/** Shows a "new" badge on the skip button if skipping is unlocked and the player has never used it. */
export const showNewSkipBadge = (button: Button): void => newFeatureBadge.show(button, SKIP, 'Fight');
/** Removes the "new" badge from the skip button for good, because the player has skipped a battle. */
export const hideNewSkipBadge = (button: Button): void => newFeatureBadge.hide(button, 'Fight');
