import { createHash } from 'node:crypto';
import { expect, it } from 'vitest';
import { readText } from '../lib/files';

it('allows the inline script of index.html in its content security policy', () => {
  const page = readText('index.html');
  const [, script = ''] = /<script>([\s\S]*?)<\/script>/.exec(page)!;
  expect(page).toContain(`'sha256-${createHash('sha256').update(script).digest('base64')}'`);
});
