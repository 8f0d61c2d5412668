import { CommonProxy } from '#data/player/CommonProxy';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';

const keyOf = (name: string): string => `UnlockTip-${name}`;
const isKnown = (name: string): boolean => CommonProxy.re.getJson(keyOf(name), false);

/** Shows a "new" badge on a button from the time its game feature is unlocked until the player uses the button. */
export const newFeatureBadge = {
  show(button: Node, fnId: number, name: string): void {
    RPMgr.setIcon(gameHooks.functionClosed(fnId) === '' && !isKnown(name), button, ERPIconType.NewIcon);
  },

  hide(button: Node, name: string): void {
    RPMgr.setIcon(false, button, ERPIconType.NewIcon);
    if (!isKnown(name)) void CommonProxy.re.sendPlayerAppendInfoSave(keyOf(name), 'true', true);
  },
};
