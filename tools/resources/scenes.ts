import { expandScenes, readScenes } from '../ui/scenes';
import { asJson, type Files } from './files';

/** Scenes that are shown before the player logged in come in a small file of their own. */
const EARLY = /^ui\/(?:login|account|agreement|notice|platform|tips|loading|common)\//;

export async function sceneFiles(): Promise<Files> {
  const read = async (): Promise<[string, unknown][]> => Object.entries(expandScenes(await readScenes()));
  return new Map([
    ['ui.json', async () => asJson(Object.fromEntries(await read()))],
    ['preui.json', async () => asJson(Object.fromEntries((await read()).filter(([name]) => EARLY.test(name))))],
  ]);
}
