import { stage } from '#engine/Stage';
import type { SceneView } from '#engine/scene/SceneView';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView, viewNames } from '#framework/view/viewSources';

export const allViews = (): string[] => viewNames();

/**
 * Opens a view, with sample arguments unless `args` is set. "ShopView:packs" opens a variant that the samples define.
 * Scenes without a view are shown as they are.
 */
export async function openView(name: string, args?: unknown): Promise<void> {
  scene?.destroy();
  scene = null;
  const [view = ''] = name.split(':');
  if (!viewNames().includes(view)) {
    scene = stage.addChild(await (await loadSamples()).makeScene(name));
    return;
  }
  const type = await loadView(view);
  if (type) ViewMgr.it.push(type, args ?? (await sampleSource.find(name)));
}

const loadSamples = async () => (await import('./featurePart')).loadSamples();

/** Source of sample arguments. Tests replace `find` to load fewer files. */
export const sampleSource = {
  find: async (name: string): Promise<unknown> => (await loadSamples()).sampleOf(name),
};

let scene: SceneView | null = null;
