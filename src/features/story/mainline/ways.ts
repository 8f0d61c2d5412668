import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from './MainlineProxy';

/** Loads the player's story position, then opens the chapter view. `opener` names the view the player came from. */
export async function openStory(opener?: string): Promise<void> {
  // Block taps until the server has answered and the design tables of a new chapter are loaded.
  gameHooks.showBusy(true);
  await MainlineProxy.re.requestSceneInfo().finally(() => gameHooks.showBusy(false));
  ViewMgr.it.push('MainlineChapterView', opener ? [opener] : undefined);
}

const { main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3 } = eOpenRefId;

/** Navigation targets of the story, its auto-play and its speeds. Each of them opens the current chapter. */
export const mainlineWays: NavigationActions = Object.fromEntries(
  [main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3].map((id) => [
    id,
    ({ args }: { readonly args?: unknown }) => void openStory(typeof args === 'string' ? args : undefined),
  ]),
);
