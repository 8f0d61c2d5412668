import type { SceneView } from '#engine/scene/SceneView';

/**
 * Arguments that a view can be shown with when nobody hands it any, by its name; under "ShopView:packs" those of a
 * state. They may also prepare what the view is to show.
 */
export type Samples = Readonly<Record<string, () => unknown>>;

const SAMPLES = import.meta.glob<{ samples: Samples }>('../{kit,platform,features}/**/samples.ts');
/** Only who takes pictures sees scenes without a view: they would lie in a file each, beside their views. */
const SCENES =
  import.meta.env.MODE === 'play' ? {} : import.meta.glob<Record<string, typeof SceneView>>('/.ui/*/**/*.ts');

let files: Promise<readonly { samples: Samples }[]> | null = null;

export async function sampleOf(name: string): Promise<unknown> {
  // Once: asking for so many modules takes as long as opening a small view.
  files ??= Promise.all(Object.values(SAMPLES).map((load) => load()));
  const sample = (await files).find(({ samples }) => samples[name])?.samples[name];
  if (!sample && name.includes(':')) throw new Error(`No samples.ts has "${name}".`);
  return sample?.();
}

export async function makeScene(name: string): Promise<SceneView> {
  const path = Object.keys(SCENES).find((file) => file.endsWith(`/${name}.ts`));
  if (!path) throw new Error(`There is no view "${name}".`);
  const [Layout] = Object.values(await SCENES[path]!());
  return new Layout!();
}
