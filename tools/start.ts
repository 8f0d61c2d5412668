import { FolderInUseError } from '#world/lockFolder';
import { main } from '#world/main';
import type { ClientFileReader } from './lib/client';
import { prepareStart } from './lib/prepareStart';
import { UserError } from './lib/UserError';
import { checkOperatorFiles } from './resources/checkOperatorFiles';
import { packedTables } from './tables/pack';

/** Advice for errors that a wrong PORT or HOST causes, by error code. */
const START_ADVICE: Readonly<Record<string, string>> = {
  EADDRINUSE: 'The port is taken. Choose another one with PORT.',
  'listen EACCES': 'Only root may use this port. Choose one from 1024 on with PORT.',
  ERR_SOCKET_BAD_PORT: 'PORT has to be a number below 65536.',
  EADDRNOTAVAIL: 'This machine has no such address. Leave HOST out, or let it be 0.0.0.0.',
  ENOTFOUND: 'This machine has no such address. Leave HOST out, or let it be 0.0.0.0.',
};

/** Starts the game on this machine: the page, its resources, and a local server that saves the players' progress. */
export async function run(): Promise<void> {
  await checkOperatorFiles();
  const { keys, resources } = await prepareStart();
  // Keep the current design tables in memory: the local server reads them only once, and the client needs the same
  // ones. Changes take effect after a restart.
  const tables = new Map<string, Buffer | null>();
  for (const path of (await packedTables()).keys()) tables.set(path, await resources(path));
  const files: ClientFileReader = async (path) => tables.get(path) ?? resources(path);
  await main({ resources: files, ...keys }).catch((error) => {
    const advice = START_ADVICE[error.code] ?? START_ADVICE[`${error.syscall} ${error.code}`];
    throw advice || error instanceof FolderInUseError ? new UserError(advice ?? error.message) : error;
  });
}
