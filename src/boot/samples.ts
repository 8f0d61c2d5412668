import type { SceneView } from '#engine/scene/SceneView';

/**
 * Functions by view name that return sample arguments for the view. Some also prepare the game, or only do that.
 * "TempleMain:full" is a variant of `TempleMain`.
 */
export type Samples = Readonly<Record<string, () => unknown>>;

const SAMPLES = import.meta.glob<{ sampleViewArguments: Samples }>('../{kit,platform,features}/**/samples.ts');
/**
 * Layouts of all scenes, to show scenes that have no view yet. Empty in the 'play' build, where the bundler would write
 * a separate file for each layout.
 */
const SCENES =
  import.meta.env.MODE === 'play' ? {} : import.meta.glob<Record<string, typeof SceneView>>('/.ui/*/**/*.ts');

let files: Promise<readonly { sampleViewArguments: Samples }[]> | null = null;

/**
 * Calls a view's function from the `samples.ts` files. It prepares the game for the view, and returns its arguments.
 */
export async function loadSampleArguments(name: string): Promise<unknown> {
  // Import all samples.ts files only once, because that takes as long as opening a small view.
  files ??= Promise.all(Object.values(SAMPLES).map((load) => load()));
  const sample = (await files).find(({ sampleViewArguments }) => sampleViewArguments[name])?.sampleViewArguments[name];
  if (!sample && name.includes(':')) throw new Error(`There is no sample "${name}" in the samples.ts of any feature.`);
  return sample?.();
}

/** Creates the layout of a scene, without any logic. Used for scenes that have no view class yet. */
export async function createScene(name: string): Promise<SceneView> {
  const path = Object.keys(SCENES).find((file) => file.endsWith(`/${name}.ts`));
  if (!path) throw new Error(`There is no view "${name}".`);
  const [Layout] = Object.values(await SCENES[path]!());
  return new Layout!();
}
