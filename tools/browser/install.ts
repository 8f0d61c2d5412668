import { spawn } from 'node:child_process';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { progress } from '../lib/terminal';

/** Only one process may install; the others wait for it here, and then find what it installed. */
const LOCK = join(tmpdir(), 'install-chromium.lock');
const INSTALL = `command -v chromium || {
  apt-get update -qq && apt-get install -y -qq -o DPkg::Lock::Timeout=600 -o APT::Status-Fd=1 chromium
}`;
/** Packages are first fetched, then unpacked: each is half of it. */
const HALVES = { dlstatus: 0, pmstatus: 100 };

/** Brings Chromium to a Debian. */
export const run = (): Promise<void> =>
  progress.of('Installing Chromium', (tell) => {
    const child = spawn('flock', [LOCK, 'sh', '-c', INSTALL], { stdio: ['ignore', 'pipe', 'inherit'] });
    createInterface(child.stdout).on('line', (line) => {
      const [, half, percent] = /^(dlstatus|pmstatus):[^:]*:([\d.]+):/.exec(line) ?? [];
      if (half) tell(HALVES[half as keyof typeof HALVES] + Number(percent), 200);
    });
    return new Promise((resolve, reject) => {
      child.on('error', reject);
      child.on('close', () => resolve());
    });
  });
