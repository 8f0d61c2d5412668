import { RefLoader } from '#data/ref/RefLoader';
import { runHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import { nodeClasses, scriptClasses } from '#engine/scene/classes';
import { sceneTable } from '#engine/scene/description';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { registerLook } from '#kit/look';
import * as featureClasses from '#ui/featureRegistry';
import * as classes from '#ui/registry';
import { resourceHeaders } from '../../tools/resources/headless';
import { packTables } from '../../tools/tables/pack';
import { expandScenes, readScenes } from '../../tools/ui/scenes';

/** The game's screens and tables without a server: views can be opened one by one. */
export async function openStage(): Promise<void> {
  runHeadless(loader, resourceHeaders);
  for (const { sceneNodes, sceneScripts } of [classes, featureClasses]) {
    nodeClasses.add(sceneNodes);
    scriptClasses.add(sceneScripts);
  }
  registerLook();
  const [scenes, tables] = await Promise.all([readScenes(), packTables()]);
  sceneTable.merge(expandScenes(scenes));
  RefLoader.it.put(JSON.parse(tables.get('ref/ref0.json')!));
  LayerMgr.it.init();
  ViewMgr.it.init();
}
