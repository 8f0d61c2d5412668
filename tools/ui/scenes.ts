import type { NodeDescription } from '#engine/scene/description';
import { pathsBelow, readJson } from '../lib/files';
import { SCENE_FILE } from '../lib/kinds';
import { describeFrame, expandSource, type FrameInfo, type SceneLookup } from './expandSource';
import type { SceneSource } from './source';

export interface SceneFile {
  /** Name without extension, such as "bag/BagView". */
  name: string;
  source: SceneSource;
}

type Fail = (error: Error) => void;
const stop: Fail = (error) => {
  throw error;
};

export const scenePaths = (folder = 'src'): string[] => pathsBelow(folder, SCENE_FILE);

/** Converts a path to a scene name: "src/features/goods/bag/view/BagView.json" to "bag/BagView". */
export const sceneName = (path: string): string =>
  path
    .replace(/^(?:src\/features\/[^/]+|src\/kit(?=\/frame\/)|src|.*\/screens)\//, '')
    .replace('/view/', '/')
    .replace(/\.json$/, '');

export function readScenes(folder = 'src'): SceneFile[] {
  return scenePaths(folder).map((path) => ({ name: sceneName(path), source: readJson(path) }));
}

/** Whether a file describes a reusable layout: all files in `frame/`, and scenes with a class (`use`). */
export const isFrame = ({ name, source }: SceneFile): boolean => name.startsWith('frame/') || Boolean(source.use);

/** Whether this is a frame without a class. Such a frame can't be loaded as a scene. */
export const isPlainFrame = ({ name, source }: SceneFile): boolean => name.startsWith('frame/') && !source.use;

/** Expands all scenes to the format that the client reads, by resource name, such as "ui/bag/BagView". */
export function expandScenes(files: readonly SceneFile[], fail = stop): Record<string, NodeDescription> {
  return eachOf(files, (file, lookup) => (isPlainFrame(file) ? null : expandSource(file.source, lookup)), fail);
}

/** Converts one scene to the format that the client reads. Faster than `expandScenes`, which converts all. */
export const expandScene = (files: readonly SceneFile[], scene: string): NodeDescription | undefined =>
  eachOf(files, ({ name, source }, lookup) => (name === scene ? expandSource(source, lookup) : null), stop)[
    `ui/${scene}`
  ];

/** Describes all frames by resource name, such as "ui/frame/page". Scenes with a class (`use`) count as frames. */
export function describeFrames(files: readonly SceneFile[]): Record<string, FrameInfo> {
  return eachOf(files, (file, lookup) => (isFrame(file) ? describeFrame(file.source, lookup) : null), stop);
}

function eachOf<T>(
  files: readonly SceneFile[],
  make: (file: SceneFile, lookup: SceneLookup) => T | null,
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
