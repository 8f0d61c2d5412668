import { createHash } from 'node:crypto';
import { expect, it } from 'vitest';
import { md5 } from './md5';

it('matches the MD5 function of Node for texts of 0 to 139 characters', () => {
  for (let length = 0; length < 140; length++) {
    const text = '梅街a'.repeat(50).slice(0, length);
    expect(md5(text)).toBe(createHash('md5').update(text).digest('hex'));
  }
});
