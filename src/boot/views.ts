import { stage } from '#engine/Stage';
import type { SceneView } from '#engine/scene/SceneView';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView, viewNames } from '#framework/view/viewSources';

export const allViewNames = (): string[] => viewNames();

/** Opens a view by name, by default with its sample arguments. "TempleMain:full" selects the sample "full". */
export async function openView(name: string, args?: unknown): Promise<void> {
  scene?.destroy();
  scene = null;
  const [view = ''] = name.split(':');
  if (!viewNames().includes(view)) {
    scene = stage.addChild(await (await loadSamples()).createScene(name));
    return;
  }
  const type = await loadView(view);
  if (type) ViewMgr.it.push(type, args ?? (await sampleSource.find(name)));
}

const loadSamples = async () => (await import('./featurePart')).loadSamples();

/** Finds the sample arguments of a view. Tests replace `find` to avoid loading the samples of all features. */
export const sampleSource = {
  find: async (name: string): Promise<unknown> => (await loadSamples()).loadSampleArguments(name),
};

let scene: SceneView | null = null;
