import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from './MainlineProxy';

/**
 * Opens the chapter view after a refresh from the server. `opener` is the name of the view that the player came from.
 */
export async function openStory(opener?: string): Promise<void> {
  // Block taps until the design tables of a new chapter are loaded, too.
  gameHooks.showBusy(true);
  await MainlineProxy.re.requestSceneInfo().finally(() => gameHooks.showBusy(false));
  ViewMgr.it.push('MainlineChapterView', opener ? [opener] : undefined);
}

const { main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3 } = eOpenRefId;

export const mainlineWays: NavigationActions = Object.fromEntries(
  [main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3].map((id) => [
    id,
    ({ args }: { readonly args?: unknown }) => void openStory(typeof args === 'string' ? args : undefined),
  ]),
);
