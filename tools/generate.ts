import { generateLayouts } from './ui/generate';

/** Writes the code that is never committed. */
export async function run(): Promise<void> {
  await generateLayouts();
}
