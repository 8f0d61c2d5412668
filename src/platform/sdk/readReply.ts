/** Reads a reply of a native shell or mini-game host: an object or JSON text. Returns `{}` if the text is invalid. */
export function readReply(reply: unknown): Readonly<Record<string, any>> {
  let record = reply;
  if (typeof reply === 'string') {
    try {
      record = JSON.parse(reply);
    } catch {}
  }
  return typeof record === 'object' && record !== null ? record : {};
}
