import type { NodeDescription } from '#engine/scene/description';
import { pathsBelow, readText } from '../lib/files';
import { SCENES } from '../lib/kinds';
import { expand, type FrameFacts, factsOf, type Lookup } from './expand';
import type { SceneSource } from './source';

export interface SceneFile {
  /** "bag/BagView" */
  name: string;
  source: SceneSource;
}

type Fail = (error: Error) => void;
const stop: Fail = (error) => {
  throw error;
};

export const scenePaths = (folder = 'src'): string[] => pathsBelow(folder, SCENES);

/** "src/features/goods/bag/view/BagView.json" is "bag/BagView", and "src/kit/frame/page.json" is "frame/page". */
export const sceneName = (path: string): string =>
  path
    .replace(/^(?:src\/features\/[^/]+|src\/kit(?=\/frame\/)|src|.*\/screens)\//, '')
    .replace('/view/', '/')
    .replace(/\.json$/, '');

export function readScenes(folder = 'src'): SceneFile[] {
  return scenePaths(folder).map((path) => {
    try {
      return { name: sceneName(path), source: JSON.parse(readText(path)) };
    } catch (error) {
      throw new Error(`${path}: ${(error as Error).message}`);
    }
  });
}

export const isFrame = ({ name, source }: SceneFile): boolean => name.startsWith('frame/') || Boolean(source.use);

/** Frames are no scenes of their own, unless code comes with them. */
export const isOnlyFrame = ({ name, source }: SceneFile): boolean => name.startsWith('frame/') && !source.use;

/** Every scene as the client reads it, by the name it is asked for: "ui/bag/BagView". */
export function expandScenes(files: readonly SceneFile[], fail = stop): Record<string, NodeDescription> {
  return eachOf(files, (file, lookup) => (isOnlyFrame(file) ? null : expand(file.source, lookup)), fail);
}

/** One of them: all together take a second. */
export const expandScene = (files: readonly SceneFile[], scene: string): NodeDescription | undefined =>
  eachOf(files, ({ name, source }, lookup) => (name === scene ? expand(source, lookup) : null), stop)[`ui/${scene}`];

/** What stands in src/kit/frame/ or has code of its own, by the same names. */
export function expandFrames(files: readonly SceneFile[]): Record<string, FrameFacts> {
  return eachOf(files, (file, lookup) => (isFrame(file) ? factsOf(file.source, lookup) : null), stop);
}

function eachOf<T>(
  files: readonly SceneFile[],
  make: (file: SceneFile, lookup: Lookup) => T | null,
  fail: Fail,
): Record<string, T> {
  const sources = new Map(files.map((file) => [file.name, file.source]));
  const made: Record<string, T> = {};
  for (const file of files) {
    try {
      const one = make(file, (name) => sources.get(name) ?? null);
      if (one) made[`ui/${file.name}`] = one;
    } catch (error) {
      fail(new Error(`${file.name}.json: ${(error as Error).message}`));
    }
  }
  return made;
}
