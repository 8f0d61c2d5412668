import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * What the client signs with: payments that nobody pays (`sandbox`), and questions about tests between groups of players
 * (`abTest`). Made when this machine first plays, and built into the page that it plays with: see
 * `src/framework/config/settings.ts`.
 */
export function keyOf(what: 'sandbox' | 'abTest', folder = '.world'): string {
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
