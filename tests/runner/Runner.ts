import { type RunnerTestCase, TestRunner } from 'vitest';
import { readText } from '../../tools/lib/files';
import { createModuleRunner } from './modules';
import { isProjectFile } from './scripts';

/** Module runner that all test files of this process share, together with the modules that it has loaded. */
let modules = createModuleRunner();

/** Loads modules from disk, not through Vitest's main process, which is slow. Doesn't support `vi.mock`. */
export default class Runner extends TestRunner {
  override importFile(path: string, source: 'collect' | 'setup'): Promise<unknown> {
    const known = modules.evaluatedModules.getModuleById(path);
    // Setup files run again for each test file.
    if (known && source === 'setup') modules.evaluatedModules.invalidateModule(known);
    const coming = modules.import(path);
    coming.catch(() => this.discardClient());
    return coming;
  }

  /** Makes the next test file start a new client. Only the test project "playing" shares a client between files. */
  private discardClient(): void {
    if (this.config.name === 'playing') modules = createModuleRunner();
  }

  override onAfterRunTask(task: RunnerTestCase): void {
    super.onAfterRunTask(task);
    if (task.context.signal.aborted) this.discardClient();
    // Add code excerpts to errors: Vitest does this only for modules that it has transformed itself.
    for (const error of task.result?.errors ?? []) Object.assign(error, { codeFrame: excerpt(error.stack ?? '') });
  }
}

const AROUND = 2;

/** Finds the topmost project file in a stack trace, and returns the code around the failing line. */
function excerpt(stack: string): string {
  const [, file = '', line = 0] =
    [...stack.matchAll(/([^\s(]+):(\d+):\d+/g)].find(([, path]) => isProjectFile(path!)) ?? [];
  if (!file) return '';
  const first = Math.max(1, +line - AROUND);
  const lines = readText(file)
    .split('\n')
    .slice(first - 1, +line + AROUND);
  return lines.map((text, i) => `${first + i === +line ? '>' : ' '} ${first + i}| ${text}`).join('\n');
}
