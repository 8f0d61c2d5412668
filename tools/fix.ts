import { BIOME, program } from './lib/program';

/** Formats code and sorts its imports: everywhere, or in the given files and folders. */
export async function run(paths: readonly string[]): Promise<void> {
  const { ok, output } = await program(BIOME, 'check', '--write', '--linter-enabled=false', ...paths);
  console.log(output.trim());
  if (!ok) process.exitCode = 1;
}
