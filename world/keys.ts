import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Loads the secret key for signing test payments or A/B test requests. `npm start` also builds it into the client. */
export function loadSigningKey(what: 'sandbox' | 'abTest', folder = '.world'): string {
  const file = join(folder, `${what}.key`);
  try {
    const saved = readFileSync(file, 'utf8');
    // The file is empty if the disk was full when it was created.
    if (saved) return saved;
  } catch {}
  mkdirSync(folder, { recursive: true });
  const key = randomBytes(16).toString('hex');
  writeFileSync(file, key, { mode: 0o600, flush: true });
  return key;
}
