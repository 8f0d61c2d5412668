import { spawn } from 'node:child_process';
import { randomBytes, randomInt } from 'node:crypto';
import { link, mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { setTimeout } from 'node:timers/promises';
import { type Browser, chromium } from 'playwright-core';
import { chromiumPath, launchChromium } from './chromium';

const FILE = '.cache/browser.json';
/** Range of ports, below those that operating systems assign automatically. */
const PORTS = [20_000, 32_000] as const;
const ASK_EVERY = 100;
const PATIENCE = 20_000;

export interface Place {
  readonly port: number;
  /** Secret part of the URL: only users who can read this folder may use the browser. */
  readonly key: string;
}

/** Port and key of this work tree's browser daemon. The first call creates them. */
export async function keptPlace(): Promise<Place> {
  const known = await readFile(FILE, 'utf8').catch(() => '');
  if (known) return JSON.parse(known);
  const fresh: Place = { port: randomInt(...PORTS), key: randomBytes(16).toString('hex') };
  const draft = `${FILE}.${process.pid}`;
  await mkdir('.cache', { recursive: true });
  await writeFile(draft, JSON.stringify(fresh), { mode: 0o600 });
  // Another process may have created the file first.
  await link(draft, FILE).catch(() => {});
  await rm(draft);
  return keptPlace();
}

/**
 * Connects to the Chromium that all processes in this work tree share, and starts it if needed. Each caller gets its
 * own pages and profile. If the daemon doesn't respond, starts a separate browser.
 */
export async function sharedChromium(): Promise<Browser> {
  chromiumPath();
  const place = await keptPlace();
  let address = await ask(place);
  if (!address)
    spawn(process.execPath, ['tools/run.mjs', 'browser/browserDaemon'], { detached: true, stdio: 'ignore' }).unref();
  for (const start = performance.now(); !address && performance.now() - start < PATIENCE; ) {
    await setTimeout(ASK_EVERY);
    address = await ask(place);
  }
  return address ? chromium.connect(address) : launchChromium();
}

const ask = ({ port, key }: Place): Promise<string | null> =>
  fetch(`http://127.0.0.1:${port}/${key}`).then(
    (answer) => (answer.ok ? answer.text() : null),
    () => null,
  );
