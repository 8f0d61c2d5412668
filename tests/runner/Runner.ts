import { type RunnerTestCase, TestRunner } from 'vitest';
import { readText } from '../../tools/lib/files';
import { newModules } from './modules';
import { isOwn } from './scripts';

/** For all files of a process that share one client. */
let modules = newModules();

/**
 * Vitest would ask its main process for each of the thousands of modules. Here "vi.mock" does nothing: tests with it
 * stay with Vitest's own runner.
 */
export default class Runner extends TestRunner {
  override importFile(path: string, source: 'collect' | 'setup'): Promise<unknown> {
    const known = modules.evaluatedModules.getModuleById(path);
    // It prepares each file anew.
    if (known && source === 'setup') modules.evaluatedModules.invalidateModule(known);
    const coming = modules.import(path);
    coming.catch(() => this.leaveClient());
    return coming;
  }

  /** Where a file never came into the game, or plays on when its time is over, the next one starts a client anew. */
  private leaveClient(): void {
    if (this.config.name === 'playing') modules = newModules();
  }

  override onAfterRunTask(task: RunnerTestCase): void {
    super.onAfterRunTask(task);
    if (task.context.signal.aborted) this.leaveClient();
    // Vitest cuts excerpts only out of modules that it has translated.
    for (const error of task.result?.errors ?? []) Object.assign(error, { codeFrame: excerpt(error.stack ?? '') });
  }
}

const AROUND = 2;

/** The lines around the first place of a stack that is ours. */
function excerpt(stack: string): string {
  const [, file = '', line = 0] = [...stack.matchAll(/([^\s(]+):(\d+):\d+/g)].find(([, path]) => isOwn(path!)) ?? [];
  if (!file) return '';
  const first = Math.max(1, +line - AROUND);
  const lines = readText(file)
    .split('\n')
    .slice(first - 1, +line + AROUND);
  return lines.map((text, i) => `${first + i === +line ? '>' : ' '} ${first + i}| ${text}`).join('\n');
}
