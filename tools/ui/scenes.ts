import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { NodeDescription } from '#engine/scene/description';
import { filesBelow } from '../lib/files';
import { expand, type SceneSource } from './expand';

export const SCENES = 'assets/ui';

export interface SceneFile {
  /** "bag/BagView" */
  name: string;
  source: SceneSource;
}

export async function readScenes(folder = SCENES): Promise<SceneFile[]> {
  const files = (await filesBelow(folder)).filter((file) => file.endsWith('.json') && !file.endsWith('.schema.json'));
  return Promise.all(
    files.map(async (file) => {
      const text = await readFile(join(folder, file), 'utf8');
      try {
        return { name: file.slice(0, -5), source: JSON.parse(text) as SceneSource };
      } catch (error) {
        throw new Error(`${folder}/${file}: ${(error as Error).message}`);
      }
    }),
  );
}

export const isFrame = (name: string): boolean => name.startsWith('frame/');

/** Every scene but the frames as the client reads it, by the name it is asked for: "ui/bag/BagView". */
export function expandScenes(files: readonly SceneFile[]): Record<string, NodeDescription> {
  const sources = new Map(files.map((file) => [file.name, file.source]));
  const scenes: Record<string, NodeDescription> = {};
  for (const { name, source } of files) {
    if (isFrame(name)) continue;
    try {
      scenes[`ui/${name}`] = expand(source, (other) => sources.get(other) ?? null);
    } catch (error) {
      throw new Error(`${SCENES}/${name}.json: ${(error as Error).message}`);
    }
  }
  return scenes;
}
