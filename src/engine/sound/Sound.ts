import type { BuildContext, Resource } from '../load/build';

/** Decoded sound file. The loader keeps it while a channel plays it. */
export class Sound {
  /** Number of channels that play the sound. */
  users = 0;

  constructor(readonly buffer: AudioBuffer) {}
}

const RATE = 44_100;
/** Format to try if a sound file is missing or can't be decoded, by file extension. */
const FALLBACK_FORMAT: Readonly<Record<string, string>> = { ogg: 'mp3', mp3: 'ogg' };

/** Loads a sound. If the file is missing or broken, tries the same sound in its other format. */
export async function buildSound({ path, read }: BuildContext): Promise<Resource | null> {
  const other = path.replace(/\w+$/, (ending) => FALLBACK_FORMAT[ending] ?? ending);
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

/** Decodes with an offline context, since a normal `AudioContext` doesn't work before the player's first tap. */
const decode = (bytes: Uint8Array): Promise<AudioBuffer> =>
  new OfflineAudioContext(1, 1, RATE).decodeAudioData(bytes.slice().buffer);
