import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium, type LaunchOptions } from 'playwright-core';
import { UserError } from '../lib/UserError';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
/** Default paths of browsers on macOS and Windows, where they aren't on PATH. */
const DEFAULT_PATHS = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:/Program Files/Google/Chrome/Application/chrome.exe',
  'C:/Program Files (x86)/Microsoft/Edge/Application/msedge.exe',
];

function findChromium(): string | undefined {
  const { CHROMIUM_PATH, PATH = '' } = process.env;
  if (CHROMIUM_PATH) {
    if (!existsSync(CHROMIUM_PATH))
      throw new UserError(`CHROMIUM_PATH is set to ${CHROMIUM_PATH}, which does not exist.`);
    return CHROMIUM_PATH;
  }
  const onPath = PATH.split(delimiter).flatMap((folder) => NAMES.map((name) => join(folder, name)));
  return [...onPath, ...DEFAULT_PATHS].find(existsSync) ?? [chromium.executablePath()].find(existsSync);
}

const MISSING = `There is no Chromium here, which journeys, pictures and the bench need.
Install Chromium or Chrome, or let "npx playwright-core install chromium" do it, or name one in CHROMIUM_PATH.
Without one, "npm test -- src world" still checks the code.`;

/** Path of a Chromium browser. On Debian, installs one if there is none and this process runs as root. */
export function chromiumPath(): string {
  const found = findChromium();
  if (found) return found;
  if (existsSync('/etc/debian_version') && process.getuid?.() === 0) {
    execFileSync(process.execPath, ['tools/run.mjs', 'browser/install'], { stdio: 'inherit' });
  }
  const path = findChromium();
  if (!path) throw new UserError(MISSING);
  return path;
}

/** Launch options for Chromium with software rendering, which gives the same pictures on every machine. */
export const launchOptions = (): LaunchOptions => ({
  executablePath: chromiumPath(),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'],
});

export const launchChromium = (): Promise<Browser> => chromium.launch(launchOptions());
