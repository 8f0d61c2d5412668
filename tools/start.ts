import { main } from '../world/main';
import { sandboxKey } from '../world/sandboxKey';
import { clientFiles } from './lib/client';
import { UserError } from './lib/UserError';

/** The game on this machine: the page, its resources, and a world that keeps what players do. */
export async function run(): Promise<void> {
  const key = sandboxKey();
  process.env.VITE_SANDBOX_KEY = key;
  await main({ resources: await clientFiles(), sandboxKey: key }).catch((error) => {
    throw error.code === 'EADDRINUSE' ? new UserError('The port is taken. Choose another one with PORT.') : error;
  });
}
