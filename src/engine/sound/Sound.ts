import type { Making, Resource } from '../load/build';

/** A decoded file. The loader keeps it while it is heard. */
export class Sound {
  /** How many channels play it. */
  users = 0;

  constructor(readonly buffer: AudioBuffer) {}
}

const RATE = 44_100;
/** Not every browser plays both; the same sound may lie there in the other format. */
const OTHER: Readonly<Record<string, string>> = { ogg: 'mp3', mp3: 'ogg' };

export async function buildSound({ path, read }: Making): Promise<Resource | null> {
  const other = path.replace(/\w+$/, (ending) => OTHER[ending] ?? ending);
  let failure: unknown;
  for (const file of new Set([path, other])) {
    const bytes = await read(file);
    if (!bytes) continue;
    try {
      const sound = new Sound(await decode(bytes));
      return { data: sound, isUsed: () => sound.users > 0 };
    } catch (error) {
      failure = error;
    }
  }
  if (failure) throw failure;
  return null;
}

/** Works before the player's first tap, unlike a context that is heard. */
const decode = (bytes: Uint8Array): Promise<AudioBuffer> =>
  new OfflineAudioContext(1, 1, RATE).decodeAudioData(bytes.slice().buffer);
