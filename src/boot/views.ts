import { stage } from '#engine/Stage';
import type { SceneView } from '#engine/scene/SceneView';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView, viewNames } from '#framework/view/viewSources';

export const allViews = (): string[] => viewNames();

/** "ShopView:packs" is the view in a state that its samples name. A scene that has no view yet is shown as it stands. */
export async function openView(name: string, args?: unknown): Promise<void> {
  scene?.destroy();
  scene = null;
  const [view = ''] = name.split(':');
  if (!viewNames().includes(view)) {
    scene = stage.addChild(await (await loadSamples()).makeScene(name));
    return;
  }
  const type = await loadView(view);
  if (type) ViewMgr.it.push(type, args ?? (await samples.find(name)));
}

const loadSamples = async () => (await import('./featurePart')).loadSamples();

/** What a view is opened with when nobody hands it anything. */
export const samples = {
  find: async (name: string): Promise<unknown> => (await loadSamples()).sampleOf(name),
};

let scene: SceneView | null = null;
