import { spawn } from 'node:child_process';
import { randomBytes, randomInt } from 'node:crypto';
import { link, mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { setTimeout } from 'node:timers/promises';
import { type Browser, chromium } from 'playwright-core';
import { chromiumPath, launchChromium } from './chromium';

const ENDPOINT_FILE = '.cache/browser.json';
/** Range for the browser daemon's port, below the ports that operating systems assign automatically. */
const PORTS = [20_000, 32_000] as const;
const POLL_INTERVAL = 100;
const START_TIMEOUT = 20_000;

export interface DaemonEndpoint {
  readonly port: number;
  /** Secret part of the daemon's URL, so that other users of this machine can't use the browser. */
  readonly key: string;
}

/** Port and key of this work tree's browser daemon. The first call creates them. */
export async function daemonEndpoint(): Promise<DaemonEndpoint> {
  const known = await readFile(ENDPOINT_FILE, 'utf8').catch(() => '');
  if (known) return JSON.parse(known);
  const fresh: DaemonEndpoint = { port: randomInt(...PORTS), key: randomBytes(16).toString('hex') };
  const draft = `${ENDPOINT_FILE}.${process.pid}`;
  await mkdir('.cache', { recursive: true });
  await writeFile(draft, JSON.stringify(fresh), { mode: 0o600 });
  await link(draft, ENDPOINT_FILE).catch(async ({ code }) => {
    // If another process has created the file first, use that one. Other errors mean that the file system has no hard
    // links.
    if (code !== 'EEXIST') await rename(draft, ENDPOINT_FILE);
  });
  await rm(draft, { force: true });
  return daemonEndpoint();
}

/** Connects to the browser that all processes in this work tree share. Starts it if it isn't running. */
export async function sharedChromium(): Promise<Browser> {
  chromiumPath();
  const place = await daemonEndpoint();
  let address = await requestBrowserUrl(place);
  if (!address)
    spawn(process.execPath, ['tools/run.mjs', 'browser/browserDaemon'], { detached: true, stdio: 'ignore' }).unref();
  for (const start = performance.now(); !address && performance.now() - start < START_TIMEOUT; ) {
    await setTimeout(POLL_INTERVAL);
    address = await requestBrowserUrl(place);
  }
  return address ? chromium.connect(address) : launchChromium();
}

const requestBrowserUrl = ({ port, key }: DaemonEndpoint): Promise<string | null> =>
  fetch(`http://127.0.0.1:${port}/${key}`).then(
    (answer) => (answer.ok ? answer.text() : null),
    () => null,
  );
