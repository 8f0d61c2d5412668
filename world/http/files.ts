import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname } from 'node:path/posix';
import type { World } from '../world';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.ogg': 'audio/ogg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** Files whose names contain a hash of their content, so that browsers may cache them forever. */
const HASHED_FILE = /^assets\//;

/** Serves the static files of the client. */
export async function serveFile(world: World, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const path = request.method === 'GET' || request.method === 'HEAD' ? pathOf(request.url ?? '/') : undefined;
  try {
    const file = path === undefined ? null : await world.options.resources?.(path);
    if (!file) {
      response.writeHead(404).end();
      return;
    }
    response.writeHead(200, {
      'Content-Type': TYPES[extname(path!)] ?? 'application/octet-stream',
      'Content-Length': file.length,
      'Cache-Control': HASHED_FILE.test(path!) ? 'public, max-age=31536000, immutable' : 'no-cache',
    });
    response.end(request.method === 'HEAD' ? undefined : file);
  } catch (error) {
    console.error(`world: reading the file ${path} failed`, error);
    response.writeHead(500).end();
  }
}

/**
 * Converts a request URL to a file path without a leading slash. Undefined if the URL is malformed or leads out of the
 * client's folder.
 */
function pathOf(url: string): string | undefined {
  try {
    const path = decodeURIComponent(new URL(url, 'http://world').pathname).slice(1);
    if (/[\\\0]/.test(path) || path.split('/').includes('..')) return undefined;
    return path === '' || path.endsWith('/') ? `${path}index.html` : path;
  } catch {
    return undefined;
  }
}
