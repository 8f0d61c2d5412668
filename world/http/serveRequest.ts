import type { IncomingMessage, ServerResponse } from 'node:http';
import type { World } from '../world';
import { isForwarded, requestUrl } from './address';
import { SUPPORT_PAGE_PATH, supportPage } from './kefu';
import { services } from './services';

const MAX_BODY = 1 << 20;

/** Request to an HTTP service, as passed to the function that handles it. */
export interface ServiceRequest {
  readonly world: World;
  readonly text: string;
  /** Returns the value of a form field, or an empty text if the request doesn't contain the field. */
  readonly field: (name: string) => string;
  /** URL of the request, with the host name that the client used. */
  readonly origin: URL;
  /** Whether the request came through a reverse proxy, as on public servers. */
  readonly isForwarded: boolean;
}

/** Answers requests for HTTP services and the customer service page. Returns false if the caller must answer. */
export async function serveRequest(world: World, request: IncomingMessage, response: ServerResponse): Promise<boolean> {
  const address = requestUrl(request);
  if (!address) {
    response.writeHead(400, { Connection: 'close' }).end();
    return true;
  }
  // Many uptime monitors send HEAD.
  if (/^(?:GET|HEAD)$/.test(request.method ?? '') && address.pathname === SUPPORT_PAGE_PATH) {
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' }).end(supportPage);
    return true;
  }
  if (request.method !== 'POST') return false;
  const { pathname } = address;
  const service = services.find(([path]) => path.test(pathname))?.[1];
  if (!service) return false;
  try {
    const text = await bodyOf(request);
    const form = new URLSearchParams(text);
    const field = (name: string) => form.get(name) ?? '';
    const reply = await service({ world, text, field, origin: address, isForwarded: isForwarded(request) });
    response.writeHead(200, { 'Content-Type': 'application/json; charset=utf-8', 'Cache-Control': 'no-store' });
    response.end(reply === undefined ? '' : JSON.stringify(reply));
  } catch (error) {
    // Don't log requests that the client aborted: they aren't errors of the server.
    if (!(error instanceof BadRequest) && request.complete)
      console.error(`world: the HTTP request ${pathname} failed`, error);
    response.writeHead(error instanceof BadRequest ? 400 : 500, { Connection: 'close' }).end();
  }
  return true;
}

export class BadRequest extends Error {}

async function bodyOf(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length;
    if (size > MAX_BODY) throw new BadRequest('the request body is too long');
    parts.push(part);
  }
  return Buffer.concat(parts).toString('utf8');
}
