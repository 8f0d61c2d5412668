import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Ways } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from './MainlineProxy';

/** The chapters, as the server has them now. `opener` is the view that leads there. */
export async function openStory(opener?: string): Promise<void> {
  await MainlineProxy.re.requestSceneInfo();
  ViewMgr.it.push('MainlineChapterView', opener ? [opener] : undefined);
}

const { main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3 } = eOpenRefId;

export const mainlineWays: Ways = Object.fromEntries(
  [main, mainlineAutoForward, mainlineAutoFight, mainlineSpeed2, mainlineSpeed3].map((id) => [
    id,
    ({ args }: { readonly args?: unknown }) => void openStory(typeof args === 'string' ? args : undefined),
  ]),
);
