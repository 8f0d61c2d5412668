import type { IncomingMessage } from 'node:http';

/** The one that the player's browser was told first. */
const first = (value: string | string[] | undefined): string | undefined =>
  String(value ?? '')
    .split(',')[0]
    ?.trim();

/**
 * Where a request leads, under the name by which its sender knows this world; nothing when that makes no sense. Who
 * stands in front of the world, such as a server that adds TLS, says in headers how he was asked.
 */
export function addressOf({ url = '/', headers }: IncomingMessage): URL | null {
  const host = first(headers['x-forwarded-host']) || headers.host || 'localhost';
  const scheme = first(headers['x-forwarded-proto']) === 'https' ? 'https' : 'http';
  // A second slash would begin the name of another host.
  if (!/^\/(?!\/)/.test(url) || !/^[\w.:[\]-]+$/.test(host)) return null;
  try {
    return new URL(url, `${scheme}://${host}`);
  } catch {
    return null;
  }
}
