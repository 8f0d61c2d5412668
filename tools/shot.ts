import { resolve } from 'node:path';
import { copyWorkTree, runInLastWorkingCopy } from './shot/trees';
import { parseShotOptions, type ShotArguments, type ShotRequest } from './shot/wishes';
import { sceneName, scenePaths } from './ui/scenes';

/**
 * Saves screenshots of views, and of scenes (layouts) that have no view class yet. If the game doesn't start, uses the
 * last copy of the source files that worked.
 */
export async function run(operands: readonly string[], options: ShotArguments): Promise<void> {
  const { wishes, file } = parseShotOptions(operands, options);
  if (wishes[0]?.view === 'figure') {
    const { drawFigures } = await import('./skeleton/pages/drawFigures');
    return drawFigures(file ?? '.cache/figure.png');
  }
  if (wishes[0]?.view === 'wardrobe') {
    const { drawWardrobe } = await import('./shot/wardrobe');
    return drawWardrobe(file ?? '.cache/wardrobe.png');
  }
  const copy = await copyWorkTree();
  try {
    // Import this module only here. It loads much of the game, and errors while it loads must be caught.
    const { run: take } = await import('./shot/take');
    await take(operands, options);
    await copy?.keep();
  } catch (error) {
    await copy?.drop();
    console.error((error as Error).message);
    process.exitCode = 1;
    const args = process.argv.slice(3).map((arg) => (arg === file ? resolve(arg) : arg));
    await runInLastWorkingCopy(featuresOf(wishes), ['shot/take', ...args]);
  }
}

/** Names of the feature folders that contain the scenes of the requested views. */
function featuresOf(wishes: readonly ShotRequest[]): string[] {
  const views = wishes.map(({ view }) => view.replace(/:.*/, ''));
  if (views[0] === 'frames') return ['frame'];
  const scenes = scenePaths().map(sceneName);
  const own = scenes.filter((scene) => views.some((view) => scene.endsWith(`/${view}`)));
  return [...new Set(own.map((scene) => scene.slice(0, scene.indexOf('/'))))];
}
