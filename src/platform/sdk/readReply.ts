/** Shells and hosts answer with a record or with its JSON text; what can't be read says nothing. */
export function readReply(reply: unknown): Readonly<Record<string, any>> {
  let record = reply;
  if (typeof reply === 'string') {
    try {
      record = JSON.parse(reply);
    } catch {}
  }
  return typeof record === 'object' && record !== null ? record : {};
}
