import { BIOME_PATH, runProgram } from './lib/runProgram';
import { progress } from './lib/terminal';

/** Formats code and sorts its imports: everywhere, or in the given files and folders. */
export async function run(paths: readonly string[]): Promise<void> {
  const { ok, output } = await progress.of('Formatting', () =>
    runProgram(BIOME_PATH, 'check', '--write', '--linter-enabled=false', ...paths),
  );
  console.log(output.trim());
  if (!ok) process.exitCode = 1;
}
