import { spawn } from 'node:child_process';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { progress } from '../lib/terminal';

/** Lock file: only one process installs. The others wait for it and then find Chromium. */
const LOCK = join(tmpdir(), 'install-chromium.lock');
const INSTALL = `command -v chromium || {
  apt-get update -qq && apt-get install -y -qq -o DPkg::Lock::Timeout=600 -o APT::Status-Fd=1 chromium
}`;
/** Progress at which apt's two phases start: downloading and unpacking. Each phase adds 100, so the total is 200. */
const PHASE_OFFSETS = { dlstatus: 0, pmstatus: 100 };

/** Installs Chromium on Debian. */
export const run = (): Promise<void> =>
  progress.of('Installing Chromium', (tell) => {
    const child = spawn('flock', [LOCK, 'sh', '-c', INSTALL], { stdio: ['ignore', 'pipe', 'inherit'] });
    createInterface(child.stdout).on('line', (line) => {
      const [, half, percent] = /^(dlstatus|pmstatus):[^:]*:([\d.]+):/.exec(line) ?? [];
      if (half) tell(PHASE_OFFSETS[half as keyof typeof PHASE_OFFSETS] + Number(percent), 200);
    });
    return new Promise((resolve, reject) => {
      child.on('error', reject);
      child.on('close', () => resolve());
    });
  });
