import { keyOf } from '../world/keys';
import { FolderInUse } from '../world/lock';
import { main } from '../world/main';
import { clientFiles } from './lib/client';
import { UserError } from './lib/UserError';
import { checkOperator } from './resources/checkOperator';

/** The game on this machine: the page, its resources, and a world that keeps what players do. */
export async function run(): Promise<void> {
  await checkOperator();
  const keys = { sandboxKey: keyOf('sandbox'), abTestKey: keyOf('abTest') };
  Object.assign(process.env, { VITE_SANDBOX_KEY: keys.sandboxKey, VITE_AB_TEST_KEY: keys.abTestKey });
  await main({ resources: await clientFiles(), ...keys }).catch((error) => {
    if (error.code === 'EADDRINUSE') throw new UserError('The port is taken. Choose another one with PORT.');
    throw error instanceof FolderInUse ? new UserError(error.message) : error;
  });
}
