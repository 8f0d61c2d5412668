export type Params = Record<string, string | undefined>;

/** The parameters of an address, as they were sent: nothing is decoded. Its names can't touch anything else. */
export function readQuery(address: string): Params {
  const params: Params = Object.create(null);
  const query = /\?([^?#]*)/.exec(address)?.[1];
  for (const piece of query?.split('&') ?? []) {
    const [name, value] = piece.split('=');
    if (name) params[name] = value;
  }
  return params;
}

/** An address without what is only said to it: who writes a link chooses that part. */
export const placeOf = (address: string): string => address.replace(/[?#].*/s, '');

/** As a form sends it. What the configuration lacks is left out: services would read a word. */
export function serialize(record: unknown): string {
  if (typeof record !== 'object' || record === null) return '';
  return Object.entries(record)
    .filter(([, value]) => value !== undefined)
    .map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('='))
    .join('&');
}

/** No cache answers for an address that was never asked before. */
export function alwaysNewUrl(address: string): string {
  return `${address}${address.includes('?') ? '&' : '?'}dt=${Date.now()}`;
}

/** A record in a parameter of an address: shells send it as it is, browsers with its quotes encoded. */
export function recordIn<T extends object>(text: string | undefined): T | null {
  for (const read of [String, decodeURIComponent]) {
    try {
      const record = JSON.parse(read(text ?? ''));
      if (record && typeof record === 'object') return record;
    } catch {
      // The other way may do.
    }
  }
  return null;
}
