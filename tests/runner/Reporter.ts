import type { Reporter, TestSpecification } from 'vitest/node';

/** Reports to the parent process how many test files are done. */
export default class implements Reporter {
  private all = 0;
  private done = 0;

  onTestRunStart(files: readonly TestSpecification[]): void {
    this.all = files.length;
  }

  onTestModuleEnd(): void {
    process.send?.([++this.done, this.all]);
  }
}
