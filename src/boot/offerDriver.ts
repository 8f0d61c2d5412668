import { RefLoader } from '#data/ref/RefLoader';
import { sceneTable } from '#engine/scene/description';
import { load } from '#framework/util/load';
import { Driver } from './driver';

/** Puts the driver on the page once every view can open, whoever has logged in or not. */
export async function offerDriver(): Promise<void> {
  sceneTable.merge((await load('ui.json')) ?? {});
  await RefLoader.it.loadRef();
  window.driver = new Driver(() => new Promise(requestAnimationFrame));
}
