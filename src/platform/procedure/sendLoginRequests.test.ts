import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { sendLoginRequests } from './sendLoginRequests';

const silence = new Promise<never>(() => {});

it('returns the login requests that failed or timed out twice', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const answers = vi.fn().mockRejectedValueOnce('refused').mockResolvedValue('late');
  const unsent = vi.fn();
  const timers = clock.real.count;
  const result = sendLoginRequests([
    { name: 'good', essential: true, send: answers },
    { name: 'silent', essential: true, send: () => silence },
    { name: 'optional', send: () => Promise.reject('refused') },
    { name: 'not due', essential: true, when: () => false, send: unsent },
  ]);
  for (let i = 0; i < 2; i++) {
    await new Promise(setImmediate);
    clock.step(10_000);
  }
  expect((await result).map(({ name }) => name)).toEqual(['silent', 'optional']);
  expect([answers.mock.calls.length, unsent.mock.calls.length, clock.real.count - timers]).toEqual([2, 0, 0]);
});
