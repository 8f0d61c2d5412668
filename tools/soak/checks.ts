import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';

/** Exports of a file in `tools/soak/checks/`. */
interface Check {
  /** Plays one random run, which depends only on the seed. Returns a description of each fault that it finds. */
  findFaults(seed: number): Promise<readonly string[]>;
}

const FOLDER = join(import.meta.dirname, 'checks');

export const checkNames = (): string[] => readdirSync(FOLDER).map((file) => basename(file, '.ts'));

export const loadCheck = (name: string): Promise<Check> => import(`./checks/${name}.ts`);
