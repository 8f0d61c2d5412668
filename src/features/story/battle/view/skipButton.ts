import type { Button } from '#engine/ui/Button';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';

const SKIP = eOpenRefId.skipBattle;

/** Sets up the skip button of a battle view. */
export function showSkipButton(button: Button, skip: () => void): void {
  button.visible = !gameHooks.hideRecharge();
  button.clickHandler = skip;
  if (gameHooks.functionClosed(SKIP)) UIHelper.addVipUnlockItem(button, SKIP);
}

/** Whether the player may skip battles. Shows the reason if not. */
export const canSkipBattle = (): boolean => OpenMgr.checkTipsOpen(SKIP);

export const showNewSkipBadge = (button: Button): void => newFeatureBadge.show(button, SKIP, 'Fight');
export const hideNewSkipBadge = (button: Button): void => newFeatureBadge.hide(button, 'Fight');
