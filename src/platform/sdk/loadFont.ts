import { hooks } from '#engine/hooks';
import { loader } from '#engine/load/Loader';
import { load } from '#framework/util/load';
import { readReply } from './readReply';
import { SdkPlatform } from './SdkPlatform';

/** Loads a font. Mini-game hosts without browser functions for fonts load the file themselves. */
export async function loadFont(path: string, family: string): Promise<void> {
  if (!globalThis.WxSDK || typeof FontFace !== 'undefined') {
    await load(path, { family });
    return;
  }
  const reply = await new Promise((answer) => SdkPlatform.instance.loadFont(family, loader.url(path), answer));
  const { code, family: own } = readReply(reply);
  if (!(code > 0)) return;
  const { fontFamily } = hooks;
  hooks.fontFamily = (name) => (name === family ? own : fontFamily(name));
}
