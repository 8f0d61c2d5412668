import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { Ways } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from './MainlineProxy';

/** The chapters, as the server has them now. `opener` is the view that leads there. */
export async function openStory(opener?: string): Promise<void> {
  // The tables of a new chapter come after the answer.
  gameHooks.showBusy(true);
  await MainlineProxy.re.requestSceneInfo().finally(() => gameHooks.showBusy(false));
  ViewMgr.it.push('MainlineChapterView', opener ? [opener] : undefined);
}

const { main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3 } = eOpenRefId;

export const mainlineWays: Ways = Object.fromEntries(
  [main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3].map((id) => [
    id,
    ({ args }: { readonly args?: unknown }) => void openStory(typeof args === 'string' ? args : undefined),
  ]),
);
