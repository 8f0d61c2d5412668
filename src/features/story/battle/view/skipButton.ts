import type { Button } from '#engine/ui/Button';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { UIHelper } from '#kit/UIHelper';
import { unlockTip } from '#kit/view/unlockTip';

const SKIP = eOpenRefId.skipBattle;

/** For both screens on which a battle can be skipped. */
export function showSkipButton(button: Button, skip: () => void): void {
  button.visible = !gameHooks.hideRecharge();
  button.clickHandler = skip;
  if (gameHooks.functionClosed(SKIP)) UIHelper.addVipUnlockItem(button, SKIP);
}

/** Tells when it isn't allowed yet. */
export const maySkip = (): boolean => OpenMgr.checkTipsOpen(SKIP);

export const markSkip = (button: Button): void => unlockTip.show(button, SKIP, 'Fight');
export const forgetMark = (button: Button): void => unlockTip.hide(button, 'Fight');
