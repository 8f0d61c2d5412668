import { loader } from '#engine/load/Loader';
import { loadDialogRes } from '#features/story/plot/loadDialogRes';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';

/** The ground on which she walks from one person to the next. */
export const cityGround = (): string[] => [1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainlineMapBg);

/** While she reads the scene before it, and has all that it began with, the city comes through which she walks next. */
export async function fetchCity(scene: number): Promise<void> {
  await ViewMgr.it.idle();
  await loader.idle();
  loadDialogRes(scene, cityGround());
  void loadView('MainlineMapView', true);
}
