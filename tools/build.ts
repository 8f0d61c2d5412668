import { build } from 'vite';
import { writeResources } from './resources/write';
import { generateLayouts } from './ui/generate';

const OUT = 'dist';

/** The static client for an operator: the page, its code and every resource. */
export async function run(): Promise<void> {
  await generateLayouts();
  await build({ build: { outDir: OUT } });
  await writeResources(OUT);
  console.log(`The client is in ${OUT}/.`);
}
