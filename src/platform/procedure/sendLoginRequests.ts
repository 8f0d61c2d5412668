import { GameLog } from '#framework/log/loggers';
import type { LoginRequest } from '../hooks';
import { withTimeout } from './withTimeout';

const TRIES = 2;

/** Sends all requests at once. Repeats each failed request once, and returns those that failed twice. */
export async function sendLoginRequests(requests: readonly LoginRequest[]): Promise<LoginRequest[]> {
  const due = requests.filter(({ when }) => when?.() ?? true);
  const answered = await Promise.all(due.map(isAnswered));
  const failed = due.filter((_, i) => !answered[i]);
  if (failed.length > 0) GameLog.error('login requests without a response:', failed.map(({ name }) => name).join());
  return failed;
}

async function isAnswered({ send }: LoginRequest): Promise<boolean> {
  for (let i = 0; i < TRIES; i++) {
    try {
      await withTimeout(send());
      return true;
    } catch (reason) {
      GameLog.warn(reason);
    }
  }
  return false;
}
