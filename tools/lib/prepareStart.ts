import { AssetConfig } from '#framework/assets/AssetConfig';
import { loadSigningKey } from '#world/keys';
import { readResource } from '../resources/readResource';
import { type ClientFileReader, clientFileReader } from './client';
import { progress } from './terminal';

/** Files that a page needs before it shows anything. On a new machine, creating them takes ten seconds. */
const FIRST_FILES = [AssetConfig.JSON_FILECONFIG, 'ref/preRef.json', 'font/index.json', ...AssetConfig.FIRST_PICTURES];

interface PreparedStart {
  /** Reads a file of the client. */
  readonly resources: ClientFileReader;
  /** Keys that the client and the local server share. */
  readonly keys: { readonly sandboxKey: string; readonly abTestKey: string };
}

/**
 * Builds the page of the local server and its first files, unless they are cached. `npm run build` does so in advance:
 * after an update, players stay logged in only if the server starts within a minute.
 */
export async function prepareStart(): Promise<PreparedStart> {
  const keys = { sandboxKey: loadSigningKey('sandbox'), abTestKey: loadSigningKey('abTest') };
  Object.assign(process.env, { VITE_SANDBOX_KEY: keys.sandboxKey, VITE_AB_TEST_KEY: keys.abTestKey });
  const [resources, first] = await Promise.all([
    clientFileReader(),
    progress.of('Drawing the first pictures', () => Promise.allSettled(FIRST_FILES.map(readResource))),
  ]);
  // If one of them fails, stop: no player could open the game.
  for (const one of first) if (one.status === 'rejected') throw one.reason;
  return { resources, keys };
}
