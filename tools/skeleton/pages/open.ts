import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { launchChromium } from '../../browser/chromium';
import { readResource } from '../../resources/readResource';

/** Opens a browser page that runs the module `entry`. Calls `use` as soon as the page's title is "ready". */
export async function withPage<T>(
  entry: string,
  size: { width: number; height: number },
  use: (page: Page) => Promise<T>,
): Promise<T> {
  const built = (await build({
    configFile: false,
    logLevel: 'warn',
    build: { write: false, target: 'es2022', rolldownOptions: { input: entry } },
  })) as Rolldown.RolldownOutput;
  const scripts = new Map(built.output.map((file) => [file.fileName, 'code' in file ? file.code : file.source]));
  const [{ fileName: main }] = built.output;
  const server = createServer(async (request, response) => {
    const path = decodeURIComponent(new URL(request.url ?? '/', 'http://page').pathname.slice(1));
    const script = scripts.get(path);
    // Use the HTML type only for the page itself, because the game treats an HTML response as a missing file.
    const type = script === undefined ? 'application/octet-stream' : 'text/javascript';
    response.setHeader('content-type', path ? type : 'text/html');
    const file = path
      ? (script ?? (await readResource(path)))
      : `<body style="margin:0"><script type="module" src="/${main}"></script>`;
    response.statusCode = file === null ? 404 : 200;
    response.end(file ?? '');
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const browser = await launchChromium();
  try {
    const page = await browser.newPage({ viewport: size });
    page.on('pageerror', (error) => console.error(error.stack));
    await page.goto(`http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
    await page.waitForFunction(() => document.title === 'ready', null, { timeout: 120_000 });
    return await use(page);
  } finally {
    await browser.close();
    server.close();
  }
}
