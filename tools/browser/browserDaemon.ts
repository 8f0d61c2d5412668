import { createServer } from 'node:http';
import { type BrowserServer, chromium } from 'playwright-core';
import { launchOptions } from './chromium';
import { daemonEndpoint } from './sharedBrowser';

const IDLE_TIMEOUT = 10 * 60_000;

/** Runs the shared browser and serves its WebSocket URL. Exits after ten minutes without a request. */
export async function run(): Promise<void> {
  const { port, key } = await daemonEndpoint();
  let browser: Promise<BrowserServer> | undefined;
  const leave = (): void => {
    void browser?.then((one) => one.close()).finally(() => process.exit());
  };
  const idle = setTimeout(leave, IDLE_TIMEOUT);
  const server = createServer(async (request, response) => {
    idle.refresh();
    if (request.url !== `/${key}`) response.statusCode = 404;
    else response.write((await browser)?.wsEndpoint() ?? '');
    response.end();
  });
  // Exit if the port is in use: another process has started the daemon at the same time.
  server.once('error', () => process.exit());
  server.listen(port, '127.0.0.1', () => {
    browser = chromium.launchServer({ ...launchOptions(), host: '127.0.0.1' });
    browser.then(
      (one) => one.on('close', () => process.exit()),
      () => process.exit(1),
    );
  });
}
