export type QueryParams = Record<string, string | undefined>;

/** Parses the query of a URL without decoding its values. The result has no prototype, so any name is safe. */
export function parseQuery(address: string): QueryParams {
  const params: QueryParams = Object.create(null);
  const query = /\?([^?#]*)/.exec(address)?.[1];
  for (const piece of query?.split('&') ?? []) {
    const [name, value] = piece.split('=');
    if (name) params[name] = value;
  }
  return params;
}

/** Removes the query and hash of a URL. They are untrusted: any link to the game can set them. */
export const stripQuery = (address: string): string => address.replace(/[?#].*/s, '');

/** Encodes a record as form data. Leaves out undefined values, which services would read as the text "undefined". */
export function serialize(record: unknown): string {
  if (typeof record !== 'object' || record === null) return '';
  return Object.entries(record)
    .filter(([, value]) => value !== undefined)
    .map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('='))
    .join('&');
}

/** Adds a time stamp to a URL to bypass caches. */
export function alwaysNewUrl(address: string): string {
  return `${address}${address.includes('?') ? '&' : '?'}dt=${Date.now()}`;
}

/** Parses a JSON object from a URL parameter. Native apps send plain JSON; browsers percent-encode its quotes. */
export function parseJsonParam<T extends object>(text: string | undefined): T | null {
  for (const read of [String, decodeURIComponent]) {
    try {
      const record = JSON.parse(read(text ?? ''));
      if (record && typeof record === 'object') return record;
    } catch {
      // Not valid JSON: try the percent-decoded text next, then give up.
    }
  }
  return null;
}
