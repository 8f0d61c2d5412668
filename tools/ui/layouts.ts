import type { NodeDescription } from '#engine/scene/description';
import { readText } from '../lib/files';
import { deleteFileCache, mapFilesCached } from '../lib/mapFilesCached';
import type { ClassFinder } from './classes';
import { describeFrame, expandSource, type FrameInfo } from './expandSource';
import { everyNode, frameInterfaceCode, layoutClassCode } from './layout';
import { findUnknownNames, PropertyReader } from './properties';
import { isFrame, isPlainFrame, sceneName, scenePaths } from './scenes';
import type { SceneSource } from './source';

/** Control types, frame description and errors found while generating the layout of one scene or frame. */
export interface LayoutResult {
  /** Types of all controls in the scene, such as "Label". */
  readonly types: readonly string[];
  readonly facts: Pick<FrameInfo, 'about' | 'takes'> | null;
  readonly faults: readonly string[];
}

/** Generates the layouts of new and changed scenes and frames, or all layouts if `state` has changed. */
export async function makeLayouts(
  finder: ClassFinder,
  state: string,
  write: (name: string, layout: string) => Promise<void>,
): Promise<Map<string, LayoutResult>> {
  const reader = new PropertyReader(finder);
  const paths = new Map(scenePaths().map((path) => [sceneName(path), path]));
  const sources = new Map<string, SceneSource | null>();
  const sourceOf = (path: string): SceneSource | null => {
    let source = sources.get(path);
    if (source === undefined) {
      source = read(path);
      sources.set(path, source);
    }
    return source;
  };

  const make = async (text: string, path: string, also: (path: string) => void): Promise<LayoutResult> => {
    try {
      const source: SceneSource = JSON.parse(text);
      const file = { name: sceneName(path), source };
      const lookup = (name: string): SceneSource | null => {
        const other = paths.get(name);
        if (!other) return null;
        also(other);
        return sourceOf(other);
      };
      const facts = isFrame(file) ? describeFrame(source, lookup) : null;
      const outside = facts && { about: facts.about, takes: facts.takes };
      const name = `ui/${file.name}`;
      if (isPlainFrame(file)) {
        await write(file.name, await frameInterfaceCode(name, facts!.whole, finder));
        return { types: [], facts: outside, faults: [] };
      }
      const scene = expandSource(source, lookup);
      await write(file.name, await layoutClassCode(name, scene, finder, facts?.whole));
      return {
        types: typesIn(scene),
        facts: outside,
        faults: (await findUnknownNames(scene, reader)).map((fault) => `${path}: ${fault}`),
      };
    } catch (error) {
      return { types: [], facts: null, faults: [`${path}: ${(error as Error).message}`] };
    }
  };

  const made = await mapFilesCached(MEMORY, [...paths.values()], state, make);
  return new Map([...made].map(([path, one]) => [sceneName(path), one]));
}

const MEMORY = 'scenes';
export const clearLayoutCache = (): void => deleteFileCache(MEMORY);

const typesIn = (scene: NodeDescription): string[] => [
  ...new Set([...everyNode(scene)].map(({ type = 'Box' }) => type)),
];

/**
 * Reads a scene that another one uses. Returns null if the file is missing or invalid: that error is reported when its
 * own layout is generated.
 */
function read(path: string): SceneSource | null {
  try {
    return JSON.parse(readText(path));
  } catch {
    return null;
  }
}
