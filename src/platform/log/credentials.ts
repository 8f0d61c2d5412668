/** Secret fields of platform replies. Anyone who read them in the log could act as the player. */
const CREDENTIALS = new Set(['token', 'serverSign', 'sign', 'sessionid', 'extInfo', 'phoneNumber', 'password']);

/** Converts a platform's reply to text for the log, without credentials. */
export function withoutCredentials(reply: unknown): string {
  const record = typeof reply === 'string' ? parsed(reply) : reply;
  return JSON.stringify(record, (key, value) => (CREDENTIALS.has(key) ? undefined : value)) ?? '';
}

/** Parses JSON text. Drops invalid text completely, because it may contain credentials. */
function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return { unreadable: true };
  }
}
