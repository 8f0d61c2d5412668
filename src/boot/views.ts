import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { buildScene } from '#engine/scene/build';
import { sceneTable } from '#engine/scene/description';
import type { ViewClass } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Arguments that a view can be shown with when nobody hands it any, by its name. */
export type Samples = Readonly<Record<string, () => unknown>>;

const VIEWS = import.meta.glob<Record<string, ViewClass>>([
  '../{kit,platform,features}/**/*{View,Dialog,Main,Tips}{,[0-9]}.ts',
  '!**/*.test.ts',
]);
const SAMPLES = import.meta.glob<{ samples: Samples }>('../{kit,platform,features}/**/samples.ts');

async function loadView(name: string): Promise<ViewClass | null> {
  const path = Object.keys(VIEWS).find((file) => file.endsWith(`/${name}.ts`));
  const type = path && (await VIEWS[path]!())[name];
  // Without a name it is the base of other views.
  return type && type.NAME === name ? type : null;
}

export async function allViews(): Promise<string[]> {
  const names = Object.keys(VIEWS).map((path) => path.slice(path.lastIndexOf('/') + 1, -3));
  const types = await Promise.all(names.map(loadView));
  return names.filter((_, i) => types[i]);
}

/** A scene that has no view yet is shown as it stands. */
export async function openView(name: string, args?: unknown): Promise<void> {
  const type = await loadView(name);
  if (type) ViewMgr.it.push(type, args ?? (await sampleOf(name)));
  else showScene(name);
}

async function sampleOf(view: string): Promise<unknown> {
  const files = await Promise.all(Object.values(SAMPLES).map((load) => load()));
  return files.find(({ samples }) => samples[view])?.samples[view]?.();
}

function showScene(name: string): void {
  const scene = sceneTable.names().find((path) => path.endsWith(`/${name}`));
  if (!scene) throw new Error(`There is no view "${name}".`);
  const node = new Node();
  buildScene(node, scene);
  stage.addChild(node);
}
