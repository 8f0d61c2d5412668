import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Loads the secret key with which the client signs sandbox payments (`sandbox`) or requests about A/B tests (`abTest`).
 * The first call creates the key. `npm start` builds the key into the client: see `src/framework/config/buildSettings.ts`.
 */
export function loadSigningKey(what: 'sandbox' | 'abTest', folder = '.world'): string {
  const file = join(folder, `${what}.key`);
  try {
    return readFileSync(file, 'utf8');
  } catch {
    mkdirSync(folder, { recursive: true });
    const key = randomBytes(16).toString('hex');
    writeFileSync(file, key, { mode: 0o600 });
    return key;
  }
}
