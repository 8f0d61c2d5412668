import type { TestProject } from 'vitest/node';
import { clientFiles } from '../../tools/lib/client';
import { startWorld } from '../../world/world';

declare module 'vitest' {
  export interface ProvidedContext {
    /** The address of the game. */
    url: string;
  }
}

/** All journeys play in one world, which lives as long as they do. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const world = await startWorld({ port: 0, resources: await clientFiles() });
  project.provide('url', world.url);
  return () => world.close();
}
