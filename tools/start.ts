import { AssetConfig } from '#framework/assets/AssetConfig';
import { loadSigningKey } from '#world/keys';
import { FolderInUseError } from '#world/lockFolder';
import { main } from '#world/main';
import { type ClientFileReader, clientFileReader } from './lib/client';
import { progress } from './lib/terminal';
import { UserError } from './lib/UserError';
import { checkOperatorFiles } from './resources/checkOperatorFiles';
import { readResource } from './resources/readResource';
import { packedTables } from './tables/pack';

/** Advice for errors that a wrong PORT or HOST causes, by error code. */
const START_ADVICE: Readonly<Record<string, string>> = {
  EADDRINUSE: 'The port is taken. Choose another one with PORT.',
  'listen EACCES': 'Only root may use this port. Choose one from 1024 on with PORT.',
  ERR_SOCKET_BAD_PORT: 'PORT has to be a number below 65536.',
  EADDRNOTAVAIL: 'This machine has no such address. Leave HOST out, or let it be 0.0.0.0.',
  ENOTFOUND: 'This machine has no such address. Leave HOST out, or let it be 0.0.0.0.',
};

/** Files that a page needs before it shows anything. On a new machine, creating them takes ten seconds. */
const FIRST_FILES = [AssetConfig.JSON_FILECONFIG, 'ref/preRef.json', 'font/index.json', ...AssetConfig.FIRST_PICTURES];

/** Starts the game on this machine: the page, its resources, and a local server that saves the players' progress. */
export async function run(): Promise<void> {
  await checkOperatorFiles();
  const keys = { sandboxKey: loadSigningKey('sandbox'), abTestKey: loadSigningKey('abTest') };
  Object.assign(process.env, { VITE_SANDBOX_KEY: keys.sandboxKey, VITE_AB_TEST_KEY: keys.abTestKey });
  // Create these files before the server starts. If one of them fails, stop: no player could open the game.
  const [resources, first] = await Promise.all([
    clientFileReader(),
    progress.of('Drawing the first pictures', () => Promise.allSettled(FIRST_FILES.map(readResource))),
  ]);
  for (const one of first) if (one.status === 'rejected') throw one.reason;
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
