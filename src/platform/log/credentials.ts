/** What lets somebody act as the player, in replies of the platforms. */
const CREDENTIALS = new Set(['token', 'serverSign', 'sign', 'sessionid', 'extInfo', 'phoneNumber', 'password']);

/** A platform's reply as text that may be recorded. */
export function withoutCredentials(reply: unknown): string {
  const record = typeof reply === 'string' ? parsed(reply) : reply;
  return JSON.stringify(record, (key, value) => (CREDENTIALS.has(key) ? undefined : value)) ?? '';
}

/** A text that cannot be read might hold anything, so nothing of it is kept. */
function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return { unreadable: true };
  }
}
