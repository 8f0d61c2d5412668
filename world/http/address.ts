import type { IncomingMessage } from 'node:http';

/** First value of a header to which several proxies may have added theirs: the one closest to the browser. */
const firstValue = (value: string | string[] | undefined): string | undefined =>
  String(value ?? '')
    .split(',')[0]
    ?.trim();

/**
 * URL of a request, with the host name that the client used; null if it is invalid. Reverse proxies pass the original
 * host and scheme in `x-forwarded-host` and `x-forwarded-proto`.
 */
export function requestUrl({ url = '/', headers }: IncomingMessage): URL | null {
  const host = firstValue(headers['x-forwarded-host']) || headers.host || 'localhost';
  const scheme = firstValue(headers['x-forwarded-proto']) === 'https' ? 'https' : 'http';
  // A path that begins with two slashes would be parsed as a host name.
  if (!/^\/(?!\/)/.test(url) || !/^[\w.:[\]-]+$/.test(host)) return null;
  try {
    return new URL(url, `${scheme}://${host}`);
  } catch {
    return null;
  }
}
