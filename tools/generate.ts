import { generateLayouts } from './ui/generate';

/** Generates the layout classes, which aren't committed. */
export async function run(): Promise<void> {
  await generateLayouts();
}
