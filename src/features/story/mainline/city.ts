import { loader } from '#engine/load/Loader';
import { loadDialogRes } from '#features/story/plot/loadDialogRes';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';

/** Paths of the pictures that form the ground of the story map. */
export const cityMapBackgrounds = (): string[] => [1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainlineMapBg);

/** Preloads the city map during a story scene, as soon as the scene's first files have loaded. */
export async function preloadCityMap(scene: number): Promise<void> {
  await ViewMgr.it.idle();
  await loader.idle();
  loadDialogRes(scene, cityMapBackgrounds());
  void loadView('MainlineMapView', true);
}
