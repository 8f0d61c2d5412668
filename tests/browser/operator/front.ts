import { readFile } from 'node:fs/promises';
import { request as ask } from 'node:http';
import { createServer } from 'node:https';
import { type AddressInfo, connect } from 'node:net';
import { extname, join } from 'node:path';
import { createCertificate } from './createCertificate';

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
};
const PATH = '/play/here/';

export interface ReverseProxy {
  readonly url: string;
  close(): void;
}

/** Starts an HTTPS server that serves the client's files and forwards all other requests to the game server. */
export async function startReverseProxy(folder: string, world: URL): Promise<ReverseProxy> {
  const forwarded = (host = ''): Record<string, string> => ({ 'x-forwarded-proto': 'https', 'x-forwarded-host': host });
  const server = createServer(createCertificate(), async (request, response) => {
    const { url = '', method, headers } = request;
    if (url.startsWith(PATH)) {
      const { pathname } = new URL(url, world);
      const file = decodeURIComponent(pathname.slice(PATH.length)) || 'index.html';
      const content = await readFile(join(folder, file)).catch(() => null);
      response.writeHead(content ? 200 : 404, { 'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream' });
      response.end(content);
      return;
    }
    const options = { method, headers: { ...headers, ...forwarded(headers.host) } };
    const inner = ask(new URL(url, world), options, (answer) => {
      response.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(response);
    });
    inner.on('error', () => response.destroy());
    request.pipe(inner);
  });
  server.on('upgrade', ({ url, headers }, socket, head) => {
    const inner = connect(Number(world.port), world.hostname);
    const lines = Object.entries({ ...headers, ...forwarded(headers.host) }).map(([name, text]) => `${name}: ${text}`);
    inner.write([`GET ${url} HTTP/1.1`, ...lines, '', ''].join('\r\n'));
    inner.write(head);
    inner.pipe(socket).pipe(inner);
    for (const end of [inner, socket]) end.on('error', () => {});
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return {
    url: `https://127.0.0.1:${(server.address() as AddressInfo).port}${PATH}`,
    close() {
      server.close();
      server.closeAllConnections();
    },
  };
}
