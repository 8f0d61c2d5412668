import type { IncomingMessage } from 'node:http';

/**
 * Returns the first value of a header. If several proxies have added values, the first value comes from the proxy
 * closest to the browser.
 */
const firstValue = (value: string | string[] | undefined): string | undefined =>
  String(value ?? '')
    .split(',')[0]
    ?.trim();

/** Full URL of a request, with the host name that the client used. Null if the path or the host name is invalid. */
export function requestUrl({ url = '/', headers }: IncomingMessage): URL | null {
  const host = firstValue(headers['x-forwarded-host']) || headers.host || 'localhost';
  const scheme = firstValue(headers['x-forwarded-proto']) === 'https' ? 'https' : 'http';
  // Reject paths that begin with two slashes, because `URL` would parse them as a host name. Also reject backslashes:
  // `URL` reads them as slashes, so "/x\..\pay/" would get past a reverse proxy that blocks "/pay/".
  if (!/^\/(?!\/)[^\\]*$/.test(url) || !/^[\w.:[\]-]+$/.test(host)) return null;
  try {
    return new URL(url, `${scheme}://${host}`);
  } catch {
    return null;
  }
}

/** Matches the headers that reverse proxies add to a request. */
const PROXY_HEADER = /^(?:forwarded|via|x-forwarded-|x-real-ip)/;

/** Whether a request came through a reverse proxy, as on public servers. */
export const isForwarded = ({ headers }: IncomingMessage): boolean =>
  Object.keys(headers).some((name) => PROXY_HEADER.test(name));
