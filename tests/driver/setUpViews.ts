import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { sampleSource } from '#boot/views';
import { RefLoader } from '#data/ref/RefLoader';
import { makeHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import { nodeClasses } from '#engine/scene/classes';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { registerViews } from '#framework/view/viewSources';
import { registerLook } from '#kit/look';
import { controls } from '#ui/controls';
import { featureViews } from '#ui/featureViews';
import { views } from '#ui/views';
import { headlessResource } from '../../tools/resources/headless';
import { packedTables } from '../../tools/tables/pack';
import { filesOfViews } from './filesOfViews';

/** Prepares tests that open single views without a server: registers all views, loads scenes and design tables. */
export async function setUpViews(): Promise<void> {
  makeHeadless(loader, headlessResource);
  nodeClasses.add(controls);
  registerViews({ ...views, ...featureViews });
  registerLook();
  const tables = await packedTables();
  RefLoader.it.put(JSON.parse(tables.get('ref/ref0.json')!));
  LayerMgr.it.init();
  ViewMgr.it.init();
  sampleSource.find = findSamples;
}

/** Finds the sample arguments that open a view. Imports only the `samples.ts` of the view's own feature. */
async function findSamples(view: string): Promise<unknown> {
  const file = (await filesOfViews()).get(view) ?? '';
  const path = resolve(file.replace(/\/view\/.*|\/[^/]*$/, ''), 'samples.ts');
  return existsSync(path) ? (await import(path)).sampleViewArguments[view]?.() : undefined;
}
